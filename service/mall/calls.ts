/*
 * Hands the same call registry and world to both groups of mall calls.
 */
import type { Calls, World } from '../world.ts';
import { mallOrderCalls } from './order-calls.ts';
import { shopCalls } from './shop-calls.ts';

export function mallCalls(calls: Calls, world: World) {
  shopCalls(calls, world);
  mallOrderCalls(calls, world);
}
