/*
 * Checks the outfit rules by tables: each row is a raw item, normalized first, with the texts
 * expected in card, sheet and button.
 */
import { normalizeOutfitItem } from '../records';
import {
  getActionLabel,
  getOutfitDuration,
  getOutfitStatusText,
  getOutfitValidityText,
  isActionOffered,
} from './rules';

const BALANCE = 100;

// With a balance of 100, a price of 100 can be bought and 101 leads to recharging. Type 3 with a
// count of 0 is permanent, while type 6 without a count leaves the card empty and only the sheet
// says 永久.
test.each([
  [{ money: 100, type: 3, tian: 0 }, '永久', '永久', '确认购买'],
  [{ money: '101', type: 6 }, '', '永久', '去充值'],
  [{ type: 2, tian: '30' }, '30天', '30天', '确认购买'],
  [{ type: 2, tian: 3, danwei: '个月', status: 1 }, '3个月', '3个月', '确认购买'],
  [{ type: 6, tian: 7, validity_mode: '2' }, '永久', '永久', '确认购买'],
])('in the shop %j reads "%s" on its card, "%s" in the sheet, and offers "%s"', (sent, ...texts) => {
  const item = normalizeOutfitItem(sent);
  expect([
    getOutfitDuration(item, 'shop'),
    getOutfitValidityText(item, 'shop'),
    getActionLabel(item, BALANCE, 'shop'),
  ]).toEqual(texts);
});

// The last row is a permanent top card that has expired: expiry wins over both.
test.each([
  [{ daoqi: 5 }, '5天后到期', '5天', '未使用', '确认使用', true],
  [{ type: 2, daoqi: 0, is_use: '1' }, '', '永久', '使用中', '使用中', false],
  [{ daoqi: 5, is_permanent: 1 }, '永久', '永久', '未使用', '确认使用', true],
  [{ daoqi: '永久', gift_name: '置顶卡', is_use: 1 }, '永久', '永久', '去发帖', '去发帖', true],
  [{ daoqi: '永久', gift_name: '置顶卡', status: '1' }, '', '已过期', '已过期', '已过期', false],
])('in the bag %j reads "%s" on its card and "%s" in the sheet, is "%s" and offers "%s": %s', (sent, ...texts) => {
  const item = normalizeOutfitItem(sent);
  expect([
    getOutfitDuration(item, 'bag'),
    getOutfitValidityText(item, 'bag'),
    getOutfitStatusText(item),
    getActionLabel(item, BALANCE, 'bag'),
    isActionOffered(item, 'bag'),
  ]).toEqual(texts);
});
