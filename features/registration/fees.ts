import { type Fields, asRecord, isWhole } from '@/core/api/readers';
import { Refusal } from '@/core/errors';

/** Of every new request. An attempt that was stored under version 3, or under none, is settled under 3. */
export const REGISTRATION_API_VERSION = 4;

/** Charged by the member, and the team size is a minimum. Any other mode charges a squad of exactly that size. */
export const PER_PERSON_PRICING = 'per_person';

export type MemberFee = {
  user_id: number;
  fee_diamonds: number;
  discount_diamonds: number;
  amount_diamonds: number;
  /** 0 for none. */
  coupon_id: number;
  coupon_title: string;
  nickname?: string;
};

/** How a fee comes about, in whole diamonds. */
export type RegistrationFeeSnapshot = {
  original_amount_diamonds: number;
  discount_diamonds: number;
  unit_fee_diamonds: number;
  member_count: number;
  member_fees: MemberFee[];
  signup_pricing_mode?: string;
};

/** A quote or a payment: the snapshot's fields lie beside its payable amount, and an old one has none. */
export type FeeCarrier = Partial<RegistrationFeeSnapshot>;

const isAmount = (value: unknown) => isWhole(value, 0);

function isSoundHead(fee: Fields, payable: number): fee is RegistrationFeeSnapshot {
  const { original_amount_diamonds: original, discount_diamonds: discount } = fee;
  return (
    isAmount(original) &&
    isAmount(discount) &&
    isAmount(fee.unit_fee_diamonds) &&
    original - discount === payable &&
    isWhole(fee.member_count, 1) &&
    Array.isArray(fee.member_fees)
  );
}

function isSoundEntry(value: unknown, unitFee: number): boolean {
  const entry = asRecord(value) ?? {};
  const { discount_diamonds: discount, amount_diamonds: amount } = entry;
  return (
    isWhole(entry.user_id, 1) &&
    entry.fee_diamonds === unitFee &&
    isAmount(discount) &&
    isAmount(amount) &&
    unitFee - discount === amount &&
    isWhole(entry.coupon_id, discount > 0 ? 1 : 0) &&
    typeof entry.coupon_title === 'string'
  );
}

/** Refuses a breakdown that doesn't add up to `payable`. Unless it is `required`, a carrier without one passes. */
export function validateRegistrationFeeSnapshot<T>(carrier: T, payable: unknown, required = false): T {
  const fee = asRecord(carrier) ?? {};
  if (!required && !('original_amount_diamonds' in fee)) return carrier;
  if (!isAmount(payable) || !isSoundHead(fee, payable)) throw new Refusal('报名费用明细不完整，请重新查询报价');

  const entries = fee.member_fees;
  if (
    !entries.every((entry) => isSoundEntry(entry, fee.unit_fee_diamonds)) ||
    new Set(entries.map((entry) => entry.user_id)).size !== entries.length
  ) {
    throw new Refusal('成员抵用券明细不完整，请重新查询报价');
  }

  // Every entry has the unit fee and adds up in itself: with these two sums, that of the amounts agrees as well.
  if (
    entries.length !== fee.member_count ||
    fee.unit_fee_diamonds * fee.member_count !== fee.original_amount_diamonds ||
    entries.reduce((sum, entry) => sum + entry.discount_diamonds, 0) !== fee.discount_diamonds
  ) {
    throw new Refusal('报名费用合计不一致，请重新查询报价');
  }
  return carrier;
}

export const hasDiscount = (carrier?: FeeCarrier | null): boolean => Number(carrier?.discount_diamonds) > 0;

/** A fee that coupons brought down to 0 is not free: it is a payment of 0 diamonds. */
export const isFreeRegistration = (payable: unknown, carrier?: FeeCarrier | null): boolean =>
  payable === 0 && !(Number(carrier?.original_amount_diamonds) > 0) && !hasDiscount(carrier);

export function registrationAmountText(payable: unknown, carrier?: FeeCarrier | null): string {
  if (!isAmount(payable)) return '费用待确认';
  return isFreeRegistration(payable, carrier) ? '免费' : `${payable} 钻石`;
}

export function isRegistrationRosterReady(selected: unknown, teamSize: unknown, pricingMode?: unknown): boolean {
  if (!isWhole(selected) || !isWhole(teamSize, 1)) return false;
  return pricingMode === PER_PERSON_PRICING ? selected >= teamSize : selected === teamSize;
}

/** What becomes of a payment's diamonds and coupons when its registration is withdrawn or refunded. */
export function registrationRefundText(payment?: (FeeCarrier & { amount_diamonds?: unknown }) | null): string {
  if (!payment) return '撤回后按报名规则处理费用。';
  const amount = payment.amount_diamonds;
  if (isFreeRegistration(amount, payment)) return '本次免费报名，无需退款。';
  const diamonds = Number(amount) > 0 ? `${Number(amount)} 钻石退还原付款账户。` : '本次实付 0 钻石，无钻石退款。';
  return hasDiscount(payment) ? `${diamonds}抵用券退回各持有人，保留原有效期；已过期的券不可再使用。` : diamonds;
}
