import { createCompanions } from './companions/companions.ts';
import { createLive } from './frame/live.ts';
import { createUploads } from './frame/uploads.ts';
import { createGiftBoxes } from './gifts/gifts.ts';
import { createChats } from './messaging/conversations.ts';
import { createGroups } from './messaging/groups.ts';
import { createNotices } from './messaging/notices.ts';
import { createPeople } from './people/people.ts';
import { fillWorld } from './sample.ts';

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
