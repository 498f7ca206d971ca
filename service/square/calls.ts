import type { Calls, World } from '../world.ts';
import { commentCalls } from './comment-calls.ts';
import { listCalls } from './list-calls.ts';
import { postCalls } from './post-calls.ts';
import { publishCalls } from './publish-calls.ts';

export function squareCalls(calls: Calls, world: World) {
  for (const part of [listCalls, postCalls, commentCalls, publishCalls]) part(calls, world);
}
