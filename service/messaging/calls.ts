import type { Calls, World } from '../world.ts';
import { chatCalls } from './chat-calls.ts';
import { groupCalls } from './group-calls.ts';
import { noticeCalls } from './notice-calls.ts';

export function messagingCalls(calls: Calls, world: World) {
  chatCalls(calls, world);
  groupCalls(calls, world);
  noticeCalls(calls, world);
}
