import type { Ground } from '../ground.ts';
import { playMatches } from './sample/matches.ts';
import { arrange } from './sample/tournaments.ts';
import { createTournaments } from './tournaments.ts';

export function tournamentState({ clock, people }: Ground) {
  const all = arrange(people);
  return { tournaments: createTournaments(clock, all, playMatches(all)) };
}
