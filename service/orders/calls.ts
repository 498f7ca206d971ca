import type { Calls, World } from '../world.ts';
import { bookingCalls } from './booking-calls.ts';
import { certificationCalls } from './certification-calls.ts';
import { guildCalls } from './guild-calls.ts';
import { placedOrderCalls } from './order-calls.ts';
import { workspaceCalls } from './workspace-calls.ts';

export function orderCalls(calls: Calls, world: World) {
  bookingCalls(calls, world);
  placedOrderCalls(calls, world);
  workspaceCalls(calls, world);
  certificationCalls(calls, world);
  guildCalls(calls, world);
}
