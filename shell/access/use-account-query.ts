import type { Href } from 'expo-router';
import { useEffect, useEffectEvent, useLayoutEffect, useReducer } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { AccountChanged, LoginRequired, errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';

import { showGlobalLoginPrompt } from './login-prompt';

type Options = {
  /** Names what is asked for. */
  key: string;
  /** Said of a failure that brings no text of its own. */
  failed: string;
  /** Where the login leads back to, if not to the route on show. */
  loginReturn?: Href & string;
};

/**
 * Loads from nothing whenever `key` changes. What comes for an earlier account is as if it had never come.
 * With neither data nor an error once loading has ended, the login prompt does the telling.
 */
export function useAccountQuery<T>(ask: () => Promise<T>, { key, failed, loginReturn }: Options) {
  const [load, loader] = useLoader<T>(accountSessionGuard);
  const [refreshes, refresh] = useReducer((count) => count + 1, 0);

  const start = useEffectEvent(() => void loader.load('first', ask, { drop: 'now' }));
  // Before anything is painted, or the rows of one key would flash by under the next.
  useLayoutEffect(() => start(), [key, refreshes]);

  const failure = load.is === 'failed' && !(load.error instanceof AccountChanged) ? load : undefined;
  const needsLogin = failure?.error instanceof LoginRequired;
  useEffect(() => {
    if (needsLogin) showGlobalLoginPrompt(loginReturn);
  }, [needsLogin, failure, loginReturn]);

  return {
    data: load.is === 'ready' ? load.data : undefined,
    error: failure && !needsLogin ? errorText(failure.error, failed) : '',
    loading: load.is !== 'ready' && !failure,
    refresh,
  };
}
