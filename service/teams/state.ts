import type { Ground } from '../ground.ts';
import type { Tournaments } from '../tournaments/tournaments.ts';
import { createPlatformTeams } from './platform-teams.ts';
import { foundPlatformTeams } from './sample/platform-teams.ts';
import { foundTemporaryTeams, keepGameRecords } from './sample/temporary-teams.ts';
import { createTemporaryTeams } from './temporary-teams.ts';

export function teamState(world: Ground & { tournaments: Tournaments }) {
  const temporary = foundTemporaryTeams(world.people, world.tournaments);
  return {
    platformTeams: createPlatformTeams(world, foundPlatformTeams(world.people, world.tournaments)),
    temporaryTeams: createTemporaryTeams(world, temporary),
    gameRecords: keepGameRecords(temporary),
  };
}
