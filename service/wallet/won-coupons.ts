import type { Clock } from '../frame/clock.ts';
import { DAY } from '../frame/times.ts';
import type { Person } from '../people/person.ts';
import type { Coupons } from '../registration/coupons.ts';

/** A registration coupon as a milestone or the wheel promises it. */
export const couponOffer = (coupon_title: string, discount_diamonds: number, meet_price = 0) => ({
  coupon_title,
  discount_diamonds,
  meet_price,
  valid_days: 15,
});
export type CouponOffer = ReturnType<typeof couponOffer>;

/** Puts the coupon where the next registration finds it, and tells of it as a reward. */
export function grantCoupon(
  { clock, coupons }: { clock: Clock; coupons: Coupons },
  winner: Person,
  offer: CouponOffer,
  source: string,
) {
  const { coupon_title: title, ...terms } = offer;
  const from = clock.now();
  const to = from + offer.valid_days * DAY;
  const { id } = coupons.give(winner, {
    scene: 'tournament_registration',
    title,
    amount: offer.discount_diamonds,
    leastFee: offer.meet_price,
    validity: { from, to },
    state: 'available',
    source,
  });
  return { id, title, ...terms, begin_time: from, end_time: to };
}
export type CouponReward = ReturnType<typeof grantCoupon>;
