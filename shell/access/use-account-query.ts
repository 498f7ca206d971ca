import type { Href } from 'expo-router';
import { useEffect, useEffectEvent, useLayoutEffect } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { AccountChanged, LoginRequired, errorText } from '@/core/errors';
import { lastFailure } from '@/core/loading/loader';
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
 */
export function useAccountQuery<T>(ask: () => Promise<T>, { key, failed, loginReturn }: Options) {
  const [load, loader] = useLoader<T>(accountSessionGuard);
  const refresh = () => loader.load('first', ask, { drop: 'now' });

  const start = useEffectEvent(() => void refresh());
  // Before anything is painted, or the rows of one key would flash by under the next.
  useLayoutEffect(() => start(), [key]);

  const last = lastFailure(load);
  const failure = last?.error instanceof AccountChanged ? undefined : last;
  const needsLogin = failure?.error instanceof LoginRequired;
  useEffect(() => {
    if (needsLogin) showGlobalLoginPrompt(loginReturn);
  }, [needsLogin, failure, loginReturn]);

  return {
    data: load.is === 'ready' ? load.data : undefined,
    error: failure ? errorText(failure.error, failed) : '',
    loading: load.is !== 'ready' && !failure,
    refresh: () => void refresh(),
    /** For deeds: what is on show stays there while it is read again. */
    onShow: { get: loader.get, readAgain: () => loader.load('quiet', ask) },
  };
}
