import { asNumber, recordOf } from '@/core/api/readers';
import { beijingMinuteText } from '@/core/time';

import { type StrictReaders, strictReaders } from './checks';
import { REGISTRATION_COUPON_VALID_DAYS } from './constants';

const VALID_SECONDS = REGISTRATION_COUPON_VALID_DAYS * 86_400;

/** What a coupon is worth: the same fields whether it is promised by a milestone, on the wheel, or granted. */
export const couponTerms = (strict: StrictReaders) => ({
  discount_diamonds: strict.positive,
  meet_price: strict.threshold,
  valid_days: strict.validDays,
});

const granted = strictReaders('抵用券到账信息不完整，请刷新确认');

const readCoupon = recordOf({
  id: granted.positive,
  title: granted.name,
  ...couponTerms(granted),
  begin_time: granted.positive,
  end_time: granted.count,
  required_streak_days: (value) => (value === undefined ? undefined : granted.count(value)),
});
export type RegistrationCouponReward = ReturnType<typeof readCoupon>;

export const validatePlatformCouponRewards = granted.uniqueBy('id', (value): RegistrationCouponReward => {
  const coupon = readCoupon(value);
  return coupon.end_time - coupon.begin_time === VALID_SECONDS ? coupon : granted.refuse();
});

/** Unix seconds as Beijing's calendar and clock. */
export function platformActivityTime(seconds: unknown): string {
  const text = asNumber(seconds) > 0 ? beijingMinuteText(new Date(asNumber(seconds) * 1000)) : '';
  // A time beyond what a date can hold has no fields.
  return text && !text.includes('NaN') ? text : '未设置';
}

export const platformCouponThreshold = (meetPrice: number) =>
  meetPrice > 0 ? `报名费满${meetPrice}钻石可用` : '无门槛';

export const platformCouponRewardLines = (coupons: RegistrationCouponReward[]) =>
  coupons.map(
    ({ title, discount_diamonds, meet_price, end_time }) =>
      `${title} ×1（抵 ${discount_diamonds} 钻石），${platformCouponThreshold(meet_price)}，有效至 ${platformActivityTime(end_time)}（北京时间）`,
  );
