import { createCompanions } from './companions.ts';
import { createChats } from './conversations.ts';
import { createGiftBoxes } from './gifts.ts';
import { createGroups } from './groups.ts';
import { createLive } from './live.ts';
import { createNotices } from './notices.ts';
import { createPeople } from './people.ts';
import { fillWorld } from './sample/world.ts';
import { createUploads } from './uploads.ts';

/** All that the service remembers; a restart begins anew. */
export type World = ReturnType<typeof createEmptyWorld>;

function createEmptyWorld() {
  const people = createPeople();
  const live = createLive(people);
  return {
    people,
    live,
    chats: createChats(live),
    groups: createGroups(live),
    notices: createNotices(live),
    companions: createCompanions(people),
    giftBox: createGiftBoxes(),
    uploads: createUploads(),
    /** The last code sent to each phone number. */
    smsCodes: new Map<string, string>(),
  };
}

export function createWorld(): World {
  const world = createEmptyWorld();
  fillWorld(world);
  return world;
}
