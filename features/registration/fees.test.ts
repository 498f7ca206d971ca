/*
 * Checks the arithmetic of fee breakdowns, the texts for amounts and refunds, the team size rule
 * and the reading of flags. Most cases vary one sound fee for three members: 3 × 100 diamonds less
 * one coupon of 50, so 250 to pay.
 */
import type { Fields } from '@/core/api/readers';

import { isSet } from './checks';
import {
  isRegistrationRosterReady,
  registrationAmountText,
  registrationRefundText,
  validateRegistrationFeeSnapshot,
} from './fees';
import { plainFee } from './testing/storm';

const [first, second, third] = plainFee(100, [1, 2, 3]).member_fees;
/**
 * Has to change in three fields at once: 100 − 50 = 50, and a discount needs a coupon id above 0.
 */
const couponed = { ...first, discount_diamonds: 50, amount_diamonds: 50, coupon_id: 9 };
const fee = { ...plainFee(100, [1, 2, 3]), discount_diamonds: 50, member_fees: [couponed, second, third] };

const HEAD = '报名费用明细不完整，请重新查询报价';
const ENTRY = '成员抵用券明细不完整，请重新查询报价';
const TOTAL = '报名费用合计不一致，请重新查询报价';

it('lets a breakdown pass that adds up, and none at all unless one is required', () => {
  expect(validateRegistrationFeeSnapshot(fee, 250, true)).toBe(fee);
  // Without `original_amount_diamonds` nothing is checked, not even the payable amount.
  expect(validateRegistrationFeeSnapshot({ member_count: 'x' }, 'x')).toEqual({ member_count: 'x' });
  expect(() => validateRegistrationFeeSnapshot({}, 0, true)).toThrow(HEAD);
  expect(() => validateRegistrationFeeSnapshot(fee, '250')).toThrow(HEAD);
});

// The head is checked first, then the entries, then the totals, and the first failure gives the
// text. So no members together with a null entry is reported as HEAD. In the last row the entries
// match the count of 2, but 2 × 100 is not 300.
it.each<[string, Fields, string]>([
  ['a fee of null', { original_amount_diamonds: null }, HEAD],
  ['another payable amount', { discount_diamonds: 40 }, HEAD],
  ['no members, and bad entries too', { member_count: 0, member_fees: [null] }, HEAD],
  ['a discount without a coupon', { member_fees: [{ ...couponed, coupon_id: 0 }, second, third] }, ENTRY],
  ['a member twice', { member_fees: [couponed, second, second] }, ENTRY],
  ['an entry that does not add up', { member_fees: [couponed, second, { ...third, amount_diamonds: 99 }] }, ENTRY],
  ['a missing member', { member_fees: [couponed, second] }, TOTAL],
  ['a discount that nobody has', { member_fees: [first, second, third] }, TOTAL],
  ['fees that fall short', { member_count: 2, member_fees: [couponed, second] }, TOTAL],
])('refuses %s', (_, change, text) => {
  expect(() => validateRegistrationFeeSnapshot({ ...fee, ...change }, 250)).toThrow(text);
});

const COUPONS_BACK = '抵用券退回各持有人，保留原有效期；已过期的券不可再使用。';

// An amount of 0 is free only without an original price or discount; 300 diamonds paid wholly by
// coupons read "0 钻石", and the coupons go back.
it.each([
  [{ amount_diamonds: 120 }, '120 钻石', '120 钻石退还原付款账户。'],
  [{ amount_diamonds: 0 }, '免费', '本次免费报名，无需退款。'],
  [{ ...fee, amount_diamonds: 250 }, '250 钻石', `250 钻石退还原付款账户。${COUPONS_BACK}`],
  [{ ...fee, discount_diamonds: 300, amount_diamonds: 0 }, '0 钻石', `本次实付 0 钻石，无钻石退款。${COUPONS_BACK}`],
  [undefined, '费用待确认', '撤回后按报名规则处理费用。'],
])('tells amount and refund of payment %#', (payment, amount, refund) => {
  const carrier = payment as Parameters<typeof registrationRefundText>[0];
  expect(registrationAmountText(payment?.amount_diamonds, carrier)).toBe(amount);
  expect(registrationRefundText(carrier)).toBe(refund);
});

it('takes a team size as a minimum only where each member pays', () => {
  // Gives those of the four roster sizes that are ready. A team size of 0 is invalid, so not even
  // an empty roster matches it.
  const readyAt = (size: number, mode?: string) => [0, 2, 3, 4].filter((n) => isRegistrationRosterReady(n, size, mode));
  expect([readyAt(3, 'per_person'), readyAt(3), readyAt(0, 'per_person')]).toEqual([[3, 4], [3], []]);
});

it('reads a flag of "0" as not set', () => {
  expect([true, 2, 'yes', false, 0, '0', '', null, {}].filter(isSet)).toEqual([true, 2, 'yes']);
});
