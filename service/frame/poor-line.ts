import { setTimeout as wait } from 'node:timers/promises';

import type { MiddlewareHandler } from 'hono';

/** Every answer takes its own time: half of it before the service does what it was asked, half after. */
export const overPoorLine =
  (longestMs: number): MiddlewareHandler =>
  async (_, next) => {
    // Most come soon, and a few much later: that is how they overtake each other.
    const half = () => wait((Math.random() ** 2 * longestMs) / 2);
    await half();
    await next();
    await half();
  };
