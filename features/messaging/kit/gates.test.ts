import { createCooldownGate, createDebouncedFunction } from './gates';

it('counts its pause from the last allowed run', () => {
  const gate = createCooldownGate(500);
  expect([0, 499, 500, 999].map((now) => gate.canRun(now))).toEqual([true, false, true, false]);
  gate.reset();
  expect(gate.canRun(999)).toBe(true);
});

it('runs only the last call, unless that is cancelled', () => {
  jest.useFakeTimers();
  const run = jest.fn();
  const debounced = createDebouncedFunction(run, 100);
  debounced('first');
  debounced('last');
  jest.advanceTimersByTime(100);
  debounced('cancelled');
  debounced.cancel();
  jest.runAllTimers();
  expect(run.mock.calls).toEqual([['last']]);
});
