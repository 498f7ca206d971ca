import { useSyncExternalStore } from 'react';

/** One value that outlives every screen, with whoever wants to hear of its changes. */
export type Store<T> = {
  get: () => T;
  /** Tells the subscribers, in the order they came; the value already held tells nobody. */
  set: (value: T) => void;
  /** Returns the function that ends the subscription. */
  subscribe: (listener: () => void) => () => void;
};

export function createStore<T>(initial: T): Store<T> {
  const listeners = new Set<() => void>();
  let value = initial;
  return {
    get: () => value,
    set: (next) => {
      if (Object.is(next, value)) return;
      value = next;
      for (const listener of [...listeners]) listener();
    },
    subscribe: (listener) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

/** Gives the function that changes some fields of a store's record and keeps the others. */
export const updaterOf =
  <T extends object>(store: Store<T>) =>
  (change: Partial<T>): void =>
    store.set({ ...store.get(), ...change });

export function useStore<T>(store: Pick<Store<T>, 'get' | 'subscribe'>): T {
  return useSyncExternalStore(store.subscribe, store.get, store.get);
}

/** Draws again only when the picked part changes, so `pick` must not build a new object. */
export function usePart<T, Part>(store: Pick<Store<T>, 'get' | 'subscribe'>, pick: (value: T) => Part): Part {
  const get = () => pick(store.get());
  return useSyncExternalStore(store.subscribe, get, get);
}
