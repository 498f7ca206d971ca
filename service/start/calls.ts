import type { Calls, World } from '../world.ts';
import { configCalls } from './config-calls.ts';
import { regionCalls } from './region-calls.ts';
import { startUpCalls } from './start-up-calls.ts';
import { uploadCalls } from './upload-calls.ts';

export function startCalls(calls: Calls, world: World) {
  configCalls(calls);
  startUpCalls(calls, world);
  uploadCalls(calls, world);
  regionCalls(calls);
}
