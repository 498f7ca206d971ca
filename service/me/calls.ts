/*
 * Registers the outfit and feedback calls, handing both the same world.
 */
import type { Calls, World } from '../world.ts';
import { feedbackCalls } from './feedback-calls.ts';
import { outfitCalls } from './outfit-calls.ts';

export function meCalls(calls: Calls, world: World) {
  outfitCalls(calls, world);
  feedbackCalls(calls, world);
}
