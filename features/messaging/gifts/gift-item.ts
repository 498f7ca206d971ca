import { asNumber } from '@/core/api/readers';
import type { GiftItem } from '@/core/commerce/gifts';

export const getGiftTitle = (gift: GiftItem): string => gift.title.trim();

export const getGiftImage = (gift: GiftItem): string => gift.image.trim();

/** Of one piece, in diamonds. */
export const getGiftPrice = (gift: GiftItem): number => asNumber(gift.money);

export const isGiftLocked = (gift: GiftItem): boolean => !gift.unlocked || !gift.canSend;
