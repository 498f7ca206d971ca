import type { Calls, World } from '../world.ts';
import { mineCalls } from './mine-calls.ts';
import { personalCalls } from './personal-calls.ts';
import { squadCalls } from './squad-calls.ts';

export function registrationCalls(calls: Calls, world: World) {
  const paying = calls.family({ handlesRepeats: true });
  personalCalls(paying, world);
  squadCalls(paying, world);
  mineCalls(calls, world);
}
