import type { Calls, World } from '../world.ts';
import { platformTeamCalls } from './platform-calls.ts';
import { temporaryTeamCalls } from './temporary-calls.ts';

export function teamCalls(calls: Calls, world: World) {
  platformTeamCalls(calls, world);
  temporaryTeamCalls(calls, world);
}
