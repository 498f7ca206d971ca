import { type Href, useFocusEffect } from 'expo-router';
import { useCallback } from 'react';

import type { Load } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { tellFailure } from '@/shell/access/failures';

/**
 * What a page of the netbar stack stands on. It loads from nothing at every focus, so the page's panels start
 * afresh too. `ask` and `loginReturn` must keep their identity: a new one loads again.
 */
export function usePageLoad<T>(ask: () => Promise<T>, fallback: string, loginReturn: Href): [Load<T>, () => void] {
  const [load, loader] = useLoader<T>();

  const reload = useCallback(() => {
    const askAndTell = (signal: AbortSignal) =>
      ask().catch((error: unknown) => {
        if (!signal.aborted) tellFailure(error, fallback, loginReturn);
        throw error;
      });
    void loader.load('first', askAndTell, { drop: 'now' });
  }, [loader, ask, fallback, loginReturn]);

  useFocusEffect(
    useCallback(() => {
      reload();
      return loader.stop;
    }, [loader, reload]),
  );

  return [load, reload];
}
