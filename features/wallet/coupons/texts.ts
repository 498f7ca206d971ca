import { isWhole } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { beijingFields, beijingMinuteText } from '@/core/time';

import { type WalletCoupon, isAmount } from '../records';

export function couponAmountText(amount: number): string {
  if (!isAmount(amount)) throw new Refusal('优惠券金额异常');
  return String(amount);
}

function dateText(seconds: number | null): string {
  const date = new Date(isWhole(seconds, 1) ? seconds * 1000 : Number.NaN);
  return Number.isNaN(beijingFields(date).year) ? '未设置' : beijingMinuteText(date);
}

export const couponValidityText = (begin: number | null, end: number | null) =>
  `${dateText(begin)} 至 ${dateText(end)}（北京时间）`;

export const couponReceivedText = (received: number | null) =>
  received ? `领取于 ${dateText(received)}` : '领取时间未记录';

export const couponExpiryText = (end: number | null) => (end ? `${dateText(end)} 到期` : '有效期未设置');

export function couponThresholdText({ meet_price, amount_unit }: WalletCoupon): string {
  if (meet_price === null) return '门槛信息异常';
  return meet_price === 0 ? '无门槛' : `满 ${couponAmountText(meet_price)} ${amount_unit} 可用`;
}

export type CouponUsageAction = { label: string; route: '/events/list' | '/home/training' };

/** Where a coupon can be spent. */
export function couponUsageAction({ can_use, state, use_scene }: WalletCoupon): CouponUsageAction | null {
  if (!can_use || state !== 'available') return null;
  return use_scene === 'tournament_registration'
    ? { label: '去报名', route: '/events/list' }
    : { label: '找陪陪', route: '/home/training' };
}
