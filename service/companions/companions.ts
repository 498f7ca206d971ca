import type { People, Person } from '../people/people.ts';
import { type Offer, games, offers } from './sample.ts';

/** One game that one companion plays for others. */
export type Companion = Omit<Offer, 'mobile'> & { id: number; person: Person };

export function createCompanions(people: People) {
  const all: Companion[] = offers.map(({ mobile, ...offer }, index) => ({
    ...offer,
    id: 101 + index,
    person: people.byMobile(mobile)!,
  }));

  return {
    all,
    of: (person: Person) => all.filter((companion) => companion.person === person),
    byId: (id: number) => all.find((companion) => companion.id === id) ?? null,
  };
}

export const gameOf = ({ game }: Companion) => games.find(({ id }) => id === game)!;
