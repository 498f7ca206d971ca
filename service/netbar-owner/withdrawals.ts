import { Refusal } from '../frame/calls.ts';
import type { Clock } from '../frame/clock.ts';
import type { Venue } from '../home-netbar/venues.ts';
import { type VenueOrders, shareOf } from './orders.ts';
import { REVIEW_TAKES } from './review.ts';

const FIRST_ID = 3001;

export type Withdrawal = {
  id: number;
  venue: Venue;
  /** In hundredths of a Talvo币. */
  amount: number;
  status: 'pending' | 'approved' | 'rejected';
  rejectReason?: string;
  requestKey?: string;
};

export type Withdrawals = ReturnType<typeof createWithdrawals>;

export function createWithdrawals(clock: Clock, venueOrders: VenueOrders) {
  const all: Withdrawal[] = [];

  /** The latest first. */
  const at = (venue: Venue) => all.filter((withdrawal) => withdrawal.venue === venue);

  /** In hundredths. What is under review is frozen, and a rejection gives it back. */
  const balanceOf = (venue: Venue) =>
    at(venue)
      .filter(({ status }) => status !== 'rejected')
      .reduce((rest, { amount }) => rest - amount, shareOf(venueOrders.at(venue)));

  function note(particulars: Omit<Withdrawal, 'id'>): Withdrawal {
    const withdrawal = { id: FIRST_ID + all.length, ...particulars };
    all.unshift(withdrawal);
    return withdrawal;
  }

  return {
    at,
    balanceOf,
    /** Without a question asked, for those of the past. */
    note,

    /** A key is performed once. */
    request(venue: Venue, typed: string, requestKey: string) {
      if (!requestKey) throw new Refusal('缺少请求号');
      if (at(venue).some((earlier) => earlier.requestKey === requestKey)) return;
      const amount = Math.round(Number(typed) * 100);
      if (!/^\d+(\.\d{1,2})?$/.test(typed) || amount === 0) throw new Refusal('提现金额须大于0，最多两位小数');
      if (amount > balanceOf(venue)) throw new Refusal('提现金额不能超过当前账面余额');
      const withdrawal = note({ venue, amount, status: 'pending', requestKey });
      clock.after(REVIEW_TAKES, () => (withdrawal.status = 'approved'));
    },
  };
}
