import { getPlatformStorageItem, setPlatformStorageItem } from '@/core/platform/storage';

const INVITE_REFERRER_KEY = 'daren_id';

/** Keeps who invited the user, told by the link that opened the app; a link without one changes nothing. */
export async function captureInviteReferrerId(value: unknown): Promise<string> {
  const id = typeof value === 'string' ? value.trim() : '';
  if (id) await setPlatformStorageItem(INVITE_REFERRER_KEY, id);
  return id;
}

export const readInviteReferrerId = async () => (await getPlatformStorageItem(INVITE_REFERRER_KEY))?.trim() ?? '';
