import type { Clock } from '../frame/clock.ts';
import type { Party } from '../people/person.ts';
import type { Span } from '../tournaments/tournaments.ts';

export type Coupon = {
  id: number;
  holder: Party;
  scene: 'general' | 'tournament_registration';
  title: string;
  /** Diamonds off. */
  amount: number;
  /** 0: for any fee. */
  leastFee: number;
  validity: Span;
  state: 'available' | 'used' | 'revoked' | 'disabled' | 'invalid';
  /** Where it came from, as the wallet shows it. */
  source: string;
  receivedAt: number;
};

export type Coupons = ReturnType<typeof createCoupons>;

export function createCoupons(clock: Clock) {
  /** The newest first. */
  const all: Coupon[] = [];

  const of = ({ id }: Party) => all.filter(({ holder }) => holder.id === id);
  const isUsable = ({ state, validity }: Coupon) =>
    state === 'available' && validity.from <= clock.now() && clock.now() < validity.to;

  return {
    of,

    give(holder: Party, coupon: Omit<Coupon, 'id' | 'holder' | 'receivedAt'>): Coupon {
      const receivedAt = Math.min(clock.now(), coupon.validity.from);
      const given = { ...coupon, holder, receivedAt, id: all.length + 1 };
      all.unshift(given);
      return given;
    },

    /** The one that takes most off a price; of two that cover it, the smaller. */
    bestFor(holder: Party, fee: number, scene: Coupon['scene'] = 'tournament_registration'): Coupon | null {
      if (!fee) return null;
      const saving = ({ amount }: Coupon) => Math.min(amount, fee);
      const [best] = of(holder)
        .filter((coupon) => coupon.scene === scene && isUsable(coupon) && coupon.leastFee <= fee)
        .toSorted((one, other) => saving(other) - saving(one) || one.amount - other.amount);
      return best ?? null;
    },
  };
}
