import type { Ground } from '../ground.ts';
import { createCompanions } from './companions.ts';

export const companionState = (ground: Ground) => ({ companions: createCompanions(ground) });
