import type { Calls, World } from '../world.ts';
import { enrollmentCalls } from './enrollment-calls.ts';
import { incomeCalls } from './income-calls.ts';
import { prizeCalls } from './prize-calls.ts';
import { venueCalls } from './venue-calls.ts';

export function netbarOwnerCalls(calls: Calls, world: World) {
  const family = calls.family({ success: 200, handlesRepeats: true });
  enrollmentCalls(family, world);
  venueCalls(family, world);
  prizeCalls(family, world);
  incomeCalls(family, world);
}
