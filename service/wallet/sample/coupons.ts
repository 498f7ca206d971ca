import { minutesAgo } from '../../frame/times.ts';
import type { Party } from '../../people/person.ts';
import type { Coupon, Coupons } from '../../registration/coupons.ts';

const A_DAY = 24 * 60;

/** Title, diamonds off, least fee, source. */
const kinds = [
  ['陪玩立减券', 5, 0, '每日签到'],
  ['周末开黑满减券', 15, 80, '周末活动'],
  ['老朋友回归专享：任意陪玩服务都能用的大额满减券', 100, 600, '回归礼包'],
  ['深夜上分券', 8, 50, '幸运抽奖'],
  ['新赛季冲分券', 30, 200, '赛季活动'],
] as const;

/** State, and how many days ago the coupon's 30 days began. */
const notUsable = [
  ['used', 6],
  ['used', 21],
  ['used', 44],
  ['available', -3],
  ['available', 33],
  ['available', 58],
  ['revoked', 9],
  ['disabled', 14],
  ['invalid', 25],
] as const;

/** More than a page of usable ones and some of every other state. */
export function giveGeneralCoupons(holder: Party, coupons: Coupons) {
  const usable = Array.from({ length: 23 }, (_, index) => ['available', 1.5 + index] as [Coupon['state'], number]);
  for (const [index, [state, daysAgo]] of [...usable, ...notUsable].entries()) {
    const [title, amount, leastFee, source] = kinds[index % kinds.length]!;
    const validity = { from: minutesAgo(daysAgo * A_DAY), to: minutesAgo((daysAgo - 30) * A_DAY) };
    coupons.give(holder, { scene: 'general', title, amount, leastFee, source, validity, state });
  }
}
