import { createStore } from '@/core/store';

/** A store whose fields change a few at a time. */
export function createState<T extends object>(initial: T) {
  const { get, set, subscribe } = createStore(initial);
  return { get, subscribe, patch: (change: Partial<T>) => set({ ...get(), ...change }) };
}

/** Tells a late result from a wanted one: what `mark` returns is true until the next `end`. */
export function createGeneration() {
  let current = 0;
  return {
    end: () => {
      current += 1;
    },
    mark: () => {
      const marked = current;
      return () => marked === current;
    },
  };
}
