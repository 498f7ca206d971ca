/** Allows a run, then none until `ms` have passed. A refused run doesn't count. */
export function createCooldownGate(ms: number) {
  let nextAllowed = -Infinity;
  return {
    canRun: (now = Date.now()) => {
      if (now < nextAllowed) return false;
      nextAllowed = now + ms;
      return true;
    },
    reset: () => {
      nextAllowed = -Infinity;
    },
  };
}

/** Counting from the last run and counting to the next come to the same. */
export const createThrottleGate = createCooldownGate;

/** Runs `fn` with the arguments of the last call, `ms` after it. */
export function createDebouncedFunction<Args extends unknown[]>(fn: (...args: Args) => void, ms: number) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const cancel = () => clearTimeout(timer);
  function debounced(...args: Args) {
    cancel();
    timer = setTimeout(() => fn(...args), ms);
  }
  return Object.assign(debounced, { cancel });
}
