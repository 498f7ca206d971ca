import type { Ground } from '../ground.ts';
import { createCompanions } from './companions.ts';
import { sampleQueue } from './queue.ts';

export function companionState({ people }: Ground) {
  const companions = createCompanions(people);
  return { companions, queuedOrders: sampleQueue(people, companions.of(people.named('云川'))) };
}
