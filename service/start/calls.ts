import type { Calls, World } from '../world.ts';
import { configCalls } from './config-calls.ts';
import { regionCatalogue } from './regions.ts';
import { startUpCalls } from './start-up-calls.ts';
import { uploadCalls } from './upload-calls.ts';

export function startCalls(calls: Calls, world: World) {
  configCalls(calls);
  startUpCalls(calls, world);
  uploadCalls(calls, world);
  calls.open.get('/api/v1/regions', () => regionCatalogue);
}
