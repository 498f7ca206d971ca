import type { Calls, World } from '../world.ts';
import { profileCalls } from './profile-calls.ts';
import { settingsCalls } from './settings-calls.ts';
import { signInCalls } from './sign-in-calls.ts';
import { verificationCalls } from './verification-calls.ts';

export function peopleCalls(calls: Calls, world: World) {
  signInCalls(calls, world);
  settingsCalls(calls);
  profileCalls(calls, world);
  verificationCalls(calls, world);
}
