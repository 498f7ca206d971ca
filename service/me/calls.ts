import type { Calls } from '../world.ts';

export function meCalls({ signedIn }: Calls) {
  // The me tab looks here for the frame in use. There is no shop yet, so nobody owns one.
  signedIn.post('/api/gift/my_bag', () => []);
}
