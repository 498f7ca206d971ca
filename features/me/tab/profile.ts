import { asNumber, asRecord, asText, firstText } from '@/core/api/readers';
import { normalizeUserLevel } from '@/ui/people/level-icon';

import type { OutfitItem } from '../records';

export const formatDisplayValue = (value: unknown, fallback = '0') => asText(value) || fallback;

/** What the tab shows of an account; null for a record that names nobody. */
export function normalizeMineData(data: unknown) {
  const user = asRecord(data) ?? {};
  if (!user.id && !user.nickname && !user.avatar) return null;
  return {
    id: asText(user.id),
    nickname: asText(user.nickname),
    avatar: typeof user.avatar === 'string' ? user.avatar.trim() : '',
    appearance: user.appearance,
    isFemale: asNumber(user.sex) === 2,
    vip: asNumber(user.vip) === 1 ? `VIP${asText(user.vip_lv)}` : '',
    level: normalizeUserLevel(user.lv),
    talvoId: asText(user.talvo_id),
    wealth: formatDisplayValue(user.caifuzhi),
    charm: formatDisplayValue(user.meilizhi),
    follows: formatDisplayValue(user.guanzhu),
    fans: formatDisplayValue(user.fansi),
    likes: formatDisplayValue(user.zhan),
    // The text "0" is an id here; only the number says "none".
    isCompanion: Boolean(user.goods_id),
  };
}

export type Profile = NonNullable<ReturnType<typeof normalizeMineData>>;

export const getUsingAvatarFrameUri = (rows: OutfitItem[]) =>
  firstText(rows.find((row) => row.is_use === 1 && row.status === 0)?.image);
