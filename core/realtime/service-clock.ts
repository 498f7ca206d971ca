import { readTime } from '@/core/time';

/** No frame is that late, unless the app slept: those that waited for it come all at once, and the next is quick. */
const CLOCK_WAS_SET_MS = 60_000;
const WAKING_MS = 3000;

/**
 * The service's time, also on a phone whose own clock is off. Each frame names the time at which it was sent, and the
 * one that was quickest here tells best how far the two clocks are apart, until the phone's is set right.
 */
export function createServiceClock() {
  let ahead: number | null = null;
  /** Since when all frames have been that late. */
  let lateSince = Infinity;
  return {
    hear: (serverTime: unknown) => {
      const sentAt = readTime(serverTime)?.getTime();
      if (!sentAt) return;
      const apart = Date.now() - sentAt;
      const isLate = ahead !== null && apart > ahead + CLOCK_WAS_SET_MS;
      lateSince = isLate ? Math.min(lateSince, Date.now()) : Infinity;
      if (ahead === null || apart < ahead || Date.now() - lateSince > WAKING_MS) ahead = apart;
    },
    /** Never later than it is there: times in whole seconds are rounded down. */
    now: () => Date.now() - (ahead ?? 0),
  };
}

/** Hears every frame of the app's connection. */
export const serviceClock = createServiceClock();
