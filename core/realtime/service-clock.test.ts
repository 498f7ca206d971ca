import { createServiceClock } from './service-clock';

const HOUR_MS = 3_600_000;
const NOON = Date.parse('2026-12-28T04:00:00Z');

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['slow', -HOUR_MS],
  ['fast', HOUR_MS],
])('tells the service time on a phone whose clock is %s, and after it was set right', (_, wrongBy) => {
  const clock = createServiceClock();
  for (const off of [wrongBy, 0]) {
    for (const passed of [0, 5000]) {
      jest.setSystemTime(NOON + off + passed);
      clock.hear((NOON + passed) / 1000);
    }
    expect(clock.now()).toBe(NOON + 5000);
  }
});

test('the quickest frame tells it best, and none that waited for an app that slept', () => {
  const clock = createServiceClock();
  for (const lateMs of [3000, 1000, 5000, 300_000]) {
    jest.setSystemTime(NOON + lateMs);
    clock.hear(NOON / 1000);
  }
  expect(clock.now()).toBe(NOON + 299_000);
});
