/*
 * Pure functions that turn an outfit item into what the card and the sheet show and what
 * confirming does. The mode decides which fields count, since shop and bag keep name and duration
 * in different ones. For the bag, status text, button label and whether the button works all
 * follow from getBagAction, so they agree with each other.
 */
import { asNumber } from '@/core/api/readers';

import { OUTFIT_CATEGORY_TYPES } from '../api';
import type { OutfitItem } from '../records';

export type OutfitMode = 'shop' | 'bag';

export const isBagItemExpired = (item: OutfitItem) => item.status === 1;
export const isBagItemUsing = (item: OutfitItem) => item.is_use === 1;
export const isTopCard = (item: OutfitItem) => item.gift_name === '置顶卡';
export const isAvatarFrameItem = (item: OutfitItem) => item.type === OUTFIT_CATEGORY_TYPES.avatarFrame;

/**
 * A count that reads as 0 means permanent only for shop types 1 to 4: type 3 with tian 0 is, type
 * 6 with tian 0 is not. An unreadable type is NaN and fails both comparisons.
 */
export const isPermanentOutfit = (item: OutfitItem, mode: OutfitMode) =>
  item.is_permanent === 1 ||
  item.daoqi === '永久' ||
  item.validity_mode === 2 ||
  (mode === 'shop' && item.type >= 1 && item.type <= 4 && asNumber(item.tian) === 0);

export const getOutfitTitle = (item: OutfitItem, mode: OutfitMode) =>
  (mode === 'shop' ? item.title : item.gift_name).trim();

/**
 * '30' with 天 gives 30天; a count of 0 or less gives an empty text, on which the sheet falls back
 * to 永久.
 */
const counted = (count: string, unit: string) => (asNumber(count) > 0 ? `${asNumber(count)}${unit}` : '');

/** On the card; may be empty. */
export function getOutfitDuration(item: OutfitItem, mode: OutfitMode): string {
  if (mode === 'bag' && isBagItemExpired(item)) return '';
  if (isPermanentOutfit(item, mode)) return '永久';
  return mode === 'shop' ? counted(item.tian, item.danwei || '天') : counted(item.daoqi, '天后到期');
}

/** In the sheet, where whatever names no end has none. */
export function getOutfitValidityText(item: OutfitItem, mode: OutfitMode): string {
  if (mode === 'shop') return getOutfitDuration(item, mode) || '永久';
  if (isBagItemExpired(item)) return '已过期';
  return (!isPermanentOutfit(item, mode) && counted(item.daoqi, '天')) || '永久';
}

/**
 * Sets only the look: a top card has no tone of its own, though its text reads 去发帖.
 */
export function getBagStatusTone(item: OutfitItem) {
  if (isBagItemExpired(item)) return 'expired';
  return isBagItemUsing(item) ? 'using' : 'unused';
}

const ACTION_LABELS = {
  buy: '确认购买',
  recharge: '去充值',
  use: '确认使用',
  publish: '去发帖',
  using: '使用中',
  expired: '已过期',
};

/**
 * The order matters: an expired top card can't be published, and a valid one leads to posting even
 * while is_use is 1.
 */
function getBagAction(item: OutfitItem) {
  if (isBagItemExpired(item)) return 'expired';
  if (isTopCard(item)) return 'publish';
  return isBagItemUsing(item) ? 'using' : 'use';
}

/** The one thing that the sheet offers for an item; "using" and "expired" only tell why there is none. */
export function getOutfitAction(item: OutfitItem, balance: number, mode: OutfitMode): keyof typeof ACTION_LABELS {
  if (mode === 'bag') return getBagAction(item);
  return item.money > balance ? 'recharge' : 'buy';
}

export const getActionLabel = (item: OutfitItem, balance: number, mode: OutfitMode) =>
  ACTION_LABELS[getOutfitAction(item, balance, mode)];

export const isActionOffered = (item: OutfitItem, mode: OutfitMode) =>
  mode === 'shop' || ['use', 'publish'].includes(getBagAction(item));

export function getOutfitStatusText(item: OutfitItem): string {
  const action = getBagAction(item);
  return action === 'use' ? '未使用' : ACTION_LABELS[action];
}
