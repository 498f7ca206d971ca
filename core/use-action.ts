import { useEffect, useState } from 'react';

import { createStore, useStore } from './store';

/** `isHere` answers false once the screen has gone: toasts, the login prompt and the router outlive it. */
type Work = (isHere: () => boolean) => Promise<unknown>;

/**
 * What a user sets going on a screen, one thing at a time. `run` takes the flag in the press itself, so
 * a double tap saves, sends or pays once; `running` names the action for the buttons. The work tells
 * of its own failures.
 */
export function useAction<Name extends string = string>(): [
  running: Name | null,
  run: (name: Name, work: Work) => Promise<void>,
] {
  const [action] = useState(() => createAction<Name>());
  useEffect(() => action.attend(), [action]);
  return [useStore(action.running), action.run];
}

function createAction<Name>() {
  const running = createStore<Name | null>(null);
  let isHere = false;

  return {
    running,

    attend: () => {
      isHere = true;
      return () => {
        isHere = false;
      };
    },

    run: async (name: Name, work: Work) => {
      if (running.get() !== null) return;
      running.set(name);
      try {
        await work(() => isHere);
      } finally {
        running.set(null);
      }
    },
  };
}
