import type { Ground } from '../ground.ts';
import type { Tournaments } from '../tournaments/tournaments.ts';
import { createPlatformTeams } from './platform-teams.ts';
import { foundPlatformTeams } from './sample/platform-teams.ts';

export function teamState(world: Ground & { tournaments: Tournaments }) {
  return {
    platformTeams: createPlatformTeams(world, foundPlatformTeams(world.people, world.tournaments)),
  };
}
