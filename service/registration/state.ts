import type { Ground } from '../ground.ts';
import type { Notices } from '../messaging/notices.ts';
import type { PlatformTeams } from '../teams/platform-teams.ts';
import type { Tournaments } from '../tournaments/tournaments.ts';
import { createCoupons } from './coupons.ts';
import { createDesk } from './desk.ts';
import { giveCoupons, registerEarlier } from './sample/registrations.ts';

export function registrationState(
  world: Ground & { notices: Notices; tournaments: Tournaments; platformTeams: PlatformTeams },
) {
  const coupons = createCoupons(world.clock);
  const registrations = createDesk(world, coupons);
  giveCoupons(world.people, coupons);
  registerEarlier(world, registrations);
  return { coupons, registrations };
}
