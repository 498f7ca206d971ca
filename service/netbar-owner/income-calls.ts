import { text } from '../frame/calls.ts';
import { itemsOf } from '../home-netbar/records.ts';
import { talvoNumber } from '../people/people.ts';
import type { Calls, World } from '../world.ts';
import { paidFor, shareOf } from './orders.ts';

const OWNER = '/api/v1/netbar/owner';

export function incomeCalls({ signedIn }: Calls, { venues, venueOrders, venueWithdrawals }: World) {
  signedIn.get(`${OWNER}/income`, (asked, me) => {
    const venue = venues.own(me);
    const orders = venueOrders.at(venue);
    const rows = orders.map(({ id, scene, paid, share, companion }) => ({
      order_id: id,
      service_scene: scene,
      paid_amount: paid,
      share_amount: share / 100,
      talvo_id: talvoNumber(companion),
    }));
    return {
      venue_id: venue.id,
      paid_amount: paidFor(orders),
      share_amount: shareOf(orders) / 100,
      balance: venueWithdrawals.balanceOf(venue) / 100,
      ...itemsOf(rows, asked),
    };
  });

  signedIn.get(`${OWNER}/withdrawals`, (asked, me) => {
    const rows = venueWithdrawals.at(venues.own(me)).map(({ id, amount, status, rejectReason = '' }) => ({
      id,
      amount: amount / 100,
      status,
      failure_reason: rejectReason,
    }));
    return itemsOf(rows, asked);
  });

  signedIn.post(`${OWNER}/withdrawal`, ({ amount, request_key }, me) =>
    venueWithdrawals.request(venues.own(me), text(amount), text(request_key)),
  );
}
