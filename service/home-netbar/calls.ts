import type { Calls, World } from '../world.ts';
import { activityCalls } from './activity-calls.ts';
import { bindingCalls } from './binding-calls.ts';
import { lotteryCalls } from './lottery-calls.ts';
import { venueCalls } from './venue-calls.ts';

export function netbarCalls(calls: Calls, world: World) {
  const family = calls.family({ success: 200, handlesRepeats: true });
  venueCalls(family, world);
  lotteryCalls(family, world);
  bindingCalls(family, world);
  activityCalls(family, world);
}
