import { pick } from '../../art/shapes.ts';
import { BLUE_WHALE } from '../../home-netbar/sample/venues.ts';
import type { Venues } from '../../home-netbar/venues.ts';
import type { Withdrawals } from '../withdrawals.ts';

const amounts = [5000, 2000, 3650, 8000, 1288, 3000];
const reasons = ['收款账户名与入驻主体不一致，请联系客服更新。', '同一天内的重复申请。'];

/** 23 of the ready owner's: the latest two are still under review, and every sixth was rejected. */
export function withdrawEarlier({ venues, withdrawals }: { venues: Venues; withdrawals: Withdrawals }) {
  const venue = venues.find(BLUE_WHALE);
  for (let back = 22; back >= 0; back -= 1) {
    const sent = { venue, amount: pick(amounts, back) };
    if (back % 6 === 3) withdrawals.note({ ...sent, status: 'rejected', rejectReason: pick(reasons, (back - 3) / 6) });
    else withdrawals.note({ ...sent, status: back < 2 ? 'pending' : 'approved' });
  }
}
