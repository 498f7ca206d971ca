import { isObject, readText } from '@/core/api/envelope';

type Fields = Record<string, unknown>;

/** A frame, pendant or badge; whatever else the service sent of it stays with it. */
type AppearanceItem = Fields & { id: unknown; title: string; image: string };

export type NormalizedUserAppearance = Fields & {
  avatarFrame: AppearanceItem;
  pendant: AppearanceItem;
  badges: AppearanceItem[];
};

const IMAGE_FIELDS = ['image', 'url', 'src', 'resource', 'gift_image'];

const toText = (value: unknown) => String(value ?? '').trim();

export function readAppearanceImage(value: unknown): string {
  if (!isObject(value)) return readText(value);
  return IMAGE_FIELDS.map((field) => readText(value[field])).find(Boolean) ?? '';
}

export function normalizeAppearanceAsset(value: unknown): AppearanceItem {
  if (typeof value === 'string') return { id: value, title: '', image: value.trim() };
  if (!isObject(value)) return { id: '', title: '', image: '' };
  return {
    ...value,
    id: value.id ?? value.code ?? '',
    title: toText(value.title ?? value.name ?? value.code),
    image: readAppearanceImage(value),
  };
}

/** Null for a badge with nothing to show. */
export function normalizeAppearanceBadge(value: unknown): AppearanceItem | null {
  if (typeof value === 'string') {
    const title = value.trim();
    return title ? { id: title, title, image: '' } : null;
  }
  if (!isObject(value)) return null;
  const title = toText(value.title ?? value.name ?? value.label ?? value.code);
  const image = readAppearanceImage(value);
  return title || image ? { ...value, id: value.id ?? value.code ?? title, title, image } : null;
}

/** The decorations in a user record of the service. */
export function normalizeUserAppearance(user: unknown): NormalizedUserAppearance {
  const appearance = isObject(user) && isObject(user.appearance) ? user.appearance : {};
  const badges = Array.isArray(appearance.badges) ? appearance.badges : [];
  return {
    ...appearance,
    avatarFrame: normalizeAppearanceAsset(appearance.avatar_frame ?? appearance.avatarFrame),
    pendant: normalizeAppearanceAsset(appearance.pendant),
    badges: badges.map(normalizeAppearanceBadge).filter((badge) => badge !== null),
  };
}

export const getUserAppearanceBadges = (user: unknown, count = 2) =>
  normalizeUserAppearance(user).badges.slice(0, Math.max(0, count));

export function getUserAppearanceImages(user: unknown, includePendant = false) {
  const { avatarFrame, pendant } = normalizeUserAppearance(user);
  return { avatarFrame: avatarFrame.image, pendant: includePendant ? pendant.image : '' };
}
