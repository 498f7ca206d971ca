import { readTime } from '@/core/time';

/**
 * The service's time, also on a phone whose own clock is off. Each frame names the time at which it was sent, and the
 * one that was quickest here tells best how far the two clocks are apart.
 */
export function createServiceClock() {
  let ahead: number | null = null;
  return {
    hear: (serverTime: unknown) => {
      const sentAt = readTime(serverTime)?.getTime();
      if (sentAt) ahead = Math.min(ahead ?? Infinity, Date.now() - sentAt);
    },
    /** Never later than it is there: times in whole seconds are rounded down. */
    now: () => Date.now() - (ahead ?? 0),
  };
}

/** Hears every frame of the app's connection. */
export const serviceClock = createServiceClock();
