import { createLive } from './live.ts';
import { createPeople } from './people.ts';

/** All that the service remembers; a restart begins anew. */
export type World = ReturnType<typeof createWorld>;

export function createWorld() {
  const people = createPeople();
  return {
    people,
    live: createLive(people),
    /** The last code sent to each phone number. */
    smsCodes: new Map<string, string>(),
  };
}
