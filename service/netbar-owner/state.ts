import type { Ground } from '../ground.ts';
import type { Bindings } from '../home-netbar/bindings.ts';
import type { Venues } from '../home-netbar/venues.ts';
import { createEnrollments } from './enrollments.ts';
import { createVenueOrders } from './orders.ts';
import { createPapers } from './papers.ts';
import { createVenueProfiles } from './profiles.ts';
import { enrollOwners } from './sample/enrollments.ts';
import { completeOrders } from './sample/orders.ts';

export function netbarOwnerState(world: Ground & { venues: Venues; bindings: Bindings }) {
  const { clock, venues } = world;
  const papers = createPapers();
  const enrollments = createEnrollments(clock, venues);
  const venueOrders = createVenueOrders(clock);
  enrollOwners({ ...world, papers, enrollments });
  completeOrders({ ...world, venueOrders });
  return { papers, enrollments, venueOrders, venueProfiles: createVenueProfiles(clock) };
}
