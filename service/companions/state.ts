import type { Ground } from '../ground.ts';
import { createCompanions } from './companions.ts';

export const companionState = ({ people }: Ground) => ({ companions: createCompanions(people) });
