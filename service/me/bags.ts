import type { Clock } from '../frame/clock.ts';
import { DAY } from '../frame/times.ts';
import type { Person } from '../people/person.ts';
import type { Ware } from './shop.ts';

/** `until` is infinite for what is owned for good. */
export type Owned = { id: number; owner: Person; ware: Ware; until: number; isInUse: boolean };

/** What people own to wear. Top cards are the square's. */
export function createBags(clock: Clock) {
  /** The latest first. */
  const all: Owned[] = [];
  let lastId = 0;

  const of = (person: Person) => all.filter(({ owner }) => owner === person);
  const find = (person: Person, ware: Ware) => of(person).find((owned) => owned.ware === ware);
  const hasExpired = ({ until }: Owned) => until <= clock.now();

  function dress(person: Person) {
    const inUse = of(person).filter(({ isInUse }) => isInUse);
    person.worn = Object.fromEntries(inUse.map(({ ware: { kind, id, title, image } }) => [kind, { id, title, image }]));
  }

  function takeOffIfExpired(owned: Owned) {
    if (!hasExpired(owned)) return;
    owned.isInUse = false;
    dress(owned.owner);
  }

  return {
    of,
    find,
    hasExpired,

    /** What is owned already lasts that much longer. */
    give: (owner: Person, ware: Ware, days = ware.days ?? Infinity) => {
      const owned = find(owner, ware) ?? { id: ++lastId, owner, ware, until: 0, isInUse: false };
      if (all.includes(owned)) all.splice(all.indexOf(owned), 1);
      all.unshift(owned);
      owned.until = Math.max(owned.until, clock.now()) + days * DAY;
      if (days > 0 && days < Infinity) clock.after(owned.until - clock.now(), () => takeOffIfExpired(owned));
      return owned;
    },

    /** In place of the other of its kind. */
    use: (chosen: Owned) => {
      for (const owned of of(chosen.owner)) if (owned.ware.kind === chosen.ware.kind) owned.isInUse = owned === chosen;
      dress(chosen.owner);
    },
  };
}
