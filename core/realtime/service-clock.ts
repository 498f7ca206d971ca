import { readTime } from '@/core/time';

/** No frame is that late, unless the app slept: the next one is quick again. */
const CLOCK_WAS_SET_MS = 60_000;

/**
 * The service's time, also on a phone whose own clock is off. Each frame names the time at which it was sent, and the
 * one that was quickest here tells best how far the two clocks are apart, until the phone's is set right.
 */
export function createServiceClock() {
  let ahead: number | null = null;
  return {
    hear: (serverTime: unknown) => {
      const sentAt = readTime(serverTime)?.getTime();
      if (!sentAt) return;
      const apart = Date.now() - sentAt;
      if (ahead === null || apart < ahead || apart > ahead + CLOCK_WAS_SET_MS) ahead = apart;
    },
    /** Never later than it is there: times in whole seconds are rounded down. */
    now: () => Date.now() - (ahead ?? 0),
  };
}

/** Hears every frame of the app's connection. */
export const serviceClock = createServiceClock();
