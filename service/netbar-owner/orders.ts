import type { Clock } from '../frame/clock.ts';
import type { Venue } from '../home-netbar/venues.ts';
import type { Party } from '../people/person.ts';

/** A completed companion order that named a venue. */
export type VenueOrder = {
  id: number;
  venue: Venue;
  companion: Party;
  customer: Party;
  scene: 'offline' | 'online';
  /** In diamonds. */
  paid: number;
  /** In hundredths of a Talvo币, so that sums stay exact. */
  share: number;
  /** When it was completed. */
  at: number;
};

type Completed = Omit<VenueOrder, 'share' | 'at'> & { travelFee?: number };

const SHARE_PERCENT = 15;

export const paidFor = (orders: VenueOrder[]) => orders.reduce((sum, { paid }) => sum + paid, 0);

/** In hundredths. */
export const shareOf = (orders: VenueOrder[]) => orders.reduce((sum, { share }) => sum + share, 0);

export type VenueOrders = ReturnType<typeof createVenueOrders>;

/** The one source of a venue's dashboard, ranking and income. */
export function createVenueOrders(clock: Clock) {
  const all: VenueOrder[] = [];

  return {
    all,

    /** The latest first. */
    at: (venue: Venue) =>
      all.filter((order) => order.venue === venue).sort((one, other) => other.at - one.at || other.id - one.id),

    /** The venue has no share in what was paid for the companion's journey. */
    add: ({ travelFee = 0, ...order }: Completed, at = clock.now()) => {
      all.push({ ...order, share: Math.round((order.paid - travelFee) * SHARE_PERCENT), at });
    },
  };
}
