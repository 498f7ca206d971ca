import type { Ground } from '../ground.ts';
import { createCompanions } from './companions.ts';
import { sampleCompanions } from './sample/companions.ts';

export const companionState = (ground: Ground) => ({
  companions: createCompanions(ground, sampleCompanions(ground.people)),
});
