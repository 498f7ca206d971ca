import type { Ground } from '../ground.ts';
import { createLottery } from './lottery.ts';
import { createPoints } from './points.ts';
import { playHistory, samplePools } from './sample/lottery.ts';
import { sampleVenues } from './sample/venues.ts';
import { createVenues } from './venues.ts';

export function netbarState({ clock, people }: Ground) {
  const venues = createVenues(people, sampleVenues());
  const points = createPoints(clock);
  const lottery = createLottery(clock, points, samplePools(venues.all));
  playHistory({ people, venues, points, lottery });
  return { venues, points, lottery };
}
