import { createClock } from './frame/clock.ts';
import { createLive } from './frame/live.ts';
import { createUploads } from './frame/uploads.ts';
import { createLevels } from './people/experience.ts';
import { createPeople } from './people/people.ts';
import { createWallet } from './people/wallet.ts';

/** What every area stands on. */
export type Ground = ReturnType<typeof createGround>;
export type Live = Ground['live'];

export function createGround() {
  const clock = createClock();
  const people = createPeople();
  return {
    clock,
    people,
    live: createLive(people, clock),
    wallet: createWallet(clock),
    levels: createLevels(clock),
    uploads: createUploads(),
    /** The last code sent to each phone number. */
    smsCodes: new Map<string, string>(),
  };
}
