export const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Fails with `timeUp` where the work takes longer. The work itself goes on, unheard. */
export function withTimeLimit<T>(work: Promise<T>, ms: number, timeUp: Error): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(timeUp), ms);
    void work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

/** Runs one piece of work after another in the order asked for; a failure stops only its own caller. */
export function createQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(work: () => Promise<T>): Promise<T> => {
    const next = last.then(work, work);
    last = next;
    return next;
  };
}

/**
 * Callers that come while the work runs share its result. With `keep`, a success is remembered for
 * the rest of the run; a failure never is.
 */
export function singleFlight<Args extends unknown[], T>(
  work: (...args: Args) => Promise<T>,
  { keep = false } = {},
): (...args: Args) => Promise<T> {
  let running: Promise<T> | null = null;
  return (...args) => {
    if (running) return running;
    const own = work(...args);
    const free = () => {
      if (running === own) running = null;
    };
    running = own;
    own.then(keep ? undefined : free, free);
    return own;
  };
}
