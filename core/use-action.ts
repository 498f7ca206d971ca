import { useCallback, useState } from 'react';

import { createStore, useStore } from './store';

/**
 * What a press reads, opens or picks, one thing at a time; what it changes at the service is a deed. `run` takes the
 * flag in the press itself, so a double tap does it once; `running` names the action for the buttons. The work tells
 * of its own failures.
 */
export function useAction<Name extends string = string>(): [
  running: Name | null,
  run: (name: Name, work: () => Promise<unknown>) => Promise<void>,
] {
  const [running] = useState(() => createStore<Name | null>(null));
  const run = useCallback(
    async (name: Name, work: () => Promise<unknown>) => {
      if (running.get() !== null) return;
      running.set(name);
      try {
        await work();
      } finally {
        running.set(null);
      }
    },
    [running],
  );
  return [useStore(running), run];
}
