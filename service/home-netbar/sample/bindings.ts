import type { Companion } from '../../companions/companions.ts';
import { isReadyAccount } from '../../people/people.ts';
import type { Bindings } from '../bindings.ts';
import type { Venues } from '../venues.ts';
import { BLUE_WHALE } from './venues.ts';

const BOUND = 23;
const APPLICANTS = 3;

/** The ready owner gets more than a page of them, whoever is left works elsewhere, and the ready companion is free. */
export function bindCompanions(companions: Companion[], venues: Venues, bindings: Bindings) {
  const people = new Set(companions.map(({ person }) => person).filter((person) => !isReadyAccount(person)));
  [...people].forEach((person, index) => {
    const isAtBlueWhale = index < BOUND + APPLICANTS;
    const binding = bindings.apply(person, venues.find(isAtBlueWhale ? BLUE_WHALE : 1));
    if (index < BOUND || !isAtBlueWhale) binding.status = 'bound';
  });
}
