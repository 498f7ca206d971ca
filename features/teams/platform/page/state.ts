import { createStore, updaterOf } from '@/core/store';

/** A store whose fields change a few at a time. */
export function createState<T extends object>(initial: T) {
  const store = createStore(initial);
  return { get: store.get, subscribe: store.subscribe, patch: updaterOf(store) };
}
