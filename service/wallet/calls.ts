import type { Calls, World } from '../world.ts';
import { activityCalls } from './activity-calls.ts';
import { couponCalls } from './coupon-calls.ts';
import { incomeCalls } from './income-calls.ts';
import { rechargeCalls } from './recharge-calls.ts';

export function walletCalls(calls: Calls, world: World) {
  rechargeCalls(calls, world);
  couponCalls(calls, world);
  activityCalls(calls, world);
  incomeCalls(calls, world);
}
