import { Refusal } from '../frame/calls.ts';
import type { Clock } from '../frame/clock.ts';
import type { Person } from '../people/person.ts';
import type { Venue, Venues } from './venues.ts';

export type BindingStatus = 'pending' | 'bound' | 'rejected' | 'unbound';

/** A companion has one at most: a new application takes the place of what has ended. */
export type Binding = { id: number; person: Person; venue: Venue; status: BindingStatus; appliedAt: number };

/** How long a venue without an owner's account takes to say yes. */
const ACCEPTS_AFTER = 20;

export type Bindings = ReturnType<typeof createBindings>;

export function createBindings(clock: Clock, venues: Venues) {
  const held = new Map<Person, Binding>();
  let lastId = 0;

  function all(): Binding[] {
    for (const binding of held.values()) {
      const isDue = binding.status === 'pending' && clock.hasPassed(binding.appliedAt, ACCEPTS_AFTER);
      if (isDue && !venues.ownerOf(binding.venue)) binding.status = 'bound';
    }
    return [...held.values()];
  }

  const of = (person: Person) => all().find((binding) => binding.person === person) ?? null;

  return {
    of,

    /** The latest application first. */
    at: (venue: Venue, status: string) =>
      all()
        .filter((binding) => binding.venue === venue && binding.status === status)
        .sort((one, other) => other.id - one.id),

    apply: (person: Person, venue: Venue): Binding => {
      if (!venue.isOpen) throw new Refusal('网吧已停止营业，暂不能申请绑定');
      const status = of(person)?.status;
      if (status === 'pending' || status === 'bound') throw new Refusal('同时最多申请或绑定一家网吧');
      const binding: Binding = { id: ++lastId, person, venue, status: 'pending', appliedAt: clock.now() };
      held.set(person, binding);
      return binding;
    },
  };
}
