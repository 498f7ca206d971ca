import assert from 'node:assert/strict';
import { test } from 'node:test';

import { createClock } from './clock.ts';

test('put forward, the clock lets each thing happen once, at its own time', (context) => {
  context.mock.timers.enable({ apis: ['Date'], now: 0 });
  const clock = createClock();
  const seen: string[] = [];
  const note = (what: string) => () => seen.push(`${what} ${clock.now()}`);
  clock.after(90, note('too late'));
  clock.after(30, note('second'));
  clock.after(20, () => clock.after(5, note('set off')));

  clock.advance(59);
  assert.equal(clock.hasPassed(0, 60), false);
  clock.advance(1);
  assert.equal(clock.hasPassed(0, 60), true);
  assert.deepEqual(seen, ['set off 25', 'second 30']);
});

test('left alone, it waits out what remains, and not beyond its stop', (context) => {
  context.mock.timers.enable({ apis: ['Date', 'setTimeout'], now: 0 });
  const clock = createClock();
  const seen: number[] = [];
  for (const seconds of [20, 30]) clock.after(seconds, () => seen.push(seconds));
  clock.advance(15);
  context.mock.timers.tick(5000);
  clock.stop();
  context.mock.timers.tick(60_000);
  assert.deepEqual(seen, [20]);
});
