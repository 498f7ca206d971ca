/*
 * Builds the netbar part of the world in the order its pieces depend on each other. Venues come
 * first: the lottery's pools and the bindings are made from them. The past draws are played before
 * any companion is bound, through the same points and lottery objects that are returned.
 */
import type { Companion } from '../companions/companions.ts';
import type { Ground } from '../ground.ts';
import { createBindings } from './bindings.ts';
import { createLottery } from './lottery.ts';
import { createPoints } from './points.ts';
import { sampleActivities } from './sample/activities.ts';
import { bindCompanions } from './sample/bindings.ts';
import { playHistory, samplePools } from './sample/lottery.ts';
import { sampleVenues } from './sample/venues.ts';
import { createVenues } from './venues.ts';

export function netbarState({ clock, people, companions }: Ground & { companions: { all: Companion[] } }) {
  const venues = createVenues(people, sampleVenues());
  const points = createPoints(clock);
  const lottery = createLottery(clock, points, samplePools(venues.all));
  playHistory({ people, venues, points, lottery });
  const bindings = createBindings(clock, venues);
  bindCompanions(companions.all, venues, bindings);
  return { venues, points, lottery, bindings, venueActivities: sampleActivities() };
}
