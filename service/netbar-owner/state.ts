import type { Ground } from '../ground.ts';
import type { Bindings } from '../home-netbar/bindings.ts';
import type { Lottery } from '../home-netbar/lottery.ts';
import type { Venues } from '../home-netbar/venues.ts';
import { createEnrollments } from './enrollments.ts';
import { createVenueOrders } from './orders.ts';
import { createPapers } from './papers.ts';
import { createPoolVersions } from './pool-versions.ts';
import { createVenueProfiles } from './profiles.ts';
import { enrollOwners } from './sample/enrollments.ts';
import { completeOrders } from './sample/orders.ts';
import { revisePool } from './sample/pool-versions.ts';
import { withdrawEarlier } from './sample/withdrawals.ts';
import { createWithdrawals } from './withdrawals.ts';

export function netbarOwnerState(world: Ground & { venues: Venues; bindings: Bindings; lottery: Lottery }) {
  const { clock, venues } = world;
  const papers = createPapers();
  const enrollments = createEnrollments(clock, venues);
  const venueOrders = createVenueOrders(clock);
  const poolVersions = createPoolVersions(clock, world.lottery);
  const withdrawals = createWithdrawals(clock, venueOrders);
  enrollOwners({ ...world, papers, enrollments });
  completeOrders({ ...world, venueOrders });
  revisePool({ ...world, poolVersions });
  withdrawEarlier({ ...world, withdrawals });
  return {
    papers,
    enrollments,
    venueOrders,
    poolVersions,
    venueWithdrawals: withdrawals,
    venueProfiles: createVenueProfiles(clock),
  };
}
