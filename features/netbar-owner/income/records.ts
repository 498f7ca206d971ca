/*
 * Turns untyped replies into typed pages of income orders or withdrawals, or throws a Refusal. The
 * paging is checked for both, an income page must also match its venue and hold its totals, and
 * the rows are read last.
 */
import { asNumberOrNull, asRecord, asText, listOf, recordOf } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { checkedPage } from '@/features/home-netbar/checked-page';

const readOrder = recordOf({
  order_id: asText,
  service_scene: asText,
  paid_amount: asNumberOrNull,
  share_amount: asNumberOrNull,
  talvo_id: asText,
});
export type IncomeOrder = ReturnType<typeof readOrder>;

const readWithdrawal = recordOf({ id: asText, amount: asNumberOrNull, status: asText, failure_reason: asText });
export type NetbarWithdrawal = ReturnType<typeof readWithdrawal>;

/**
 * Number.isFinite converts nothing, so '3', null, NaN and a missing field all fail.
 */
const isAmount = (value: unknown): value is number => Number.isFinite(value);

export type NetbarOwnerIncomePage = ReturnType<typeof readIncomePage>;

/** Money is shown only as it was asked for: of this venue and page, in numbers that are numbers. */
export function readIncomePage(data: unknown, venueId: number, page: number) {
  const found = checkedPage(data, page);
  const { venue_id, paid_amount, share_amount, balance } = asRecord(data) ?? {};
  const hasAmounts = isAmount(paid_amount) && isAmount(share_amount) && isAmount(balance);
  // The venue's id is converted before it is compared, so '7' passes for venue 7.
  if (!found || asNumberOrNull(venue_id) !== venueId || !hasAmounts)
    throw new Refusal('网吧收益数据不完整，请刷新重试');
  // An order is read more leniently than the totals: its missing amount becomes null and the page
  // still stands.
  return { ...found, paid_amount, share_amount, balance, items: listOf(readOrder)(found.items) };
}

export type WithdrawalPage = ReturnType<typeof readWithdrawalPage>;

export function readWithdrawalPage(data: unknown, page: number) {
  const found = checkedPage(data, page);
  if (!found) throw new Refusal('提现记录数据不完整，请刷新重试');
  return { ...found, items: listOf(readWithdrawal)(found.items) };
}
