import { useEffect, useEffectEvent } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { AccountChanged, errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';

import { OWNER_HUB } from './panel';

/** With neither data nor an error once loading has ended, the login prompt does the telling. */
export type OwnerList<T> = { isLoading: boolean; data: T | null; error: string };

/** Asks anew whenever something in `scope` changes, and shows nothing of the earlier answer meanwhile. */
export function useOwnerList<T>(scope: (string | number)[], ask: () => Promise<T>, fallback: string): OwnerList<T> {
  const [load, loader] = useLoader<T>(accountSessionGuard);
  const scopeText = JSON.stringify(scope);
  const askAnew = useEffectEvent(() => void loader.load('first', ask, { drop: 'now' }));
  useEffect(() => askAnew(), [scopeText]);

  const failure = load.is === 'failed' && !(load.error instanceof AccountChanged) ? load : null;
  const needsLogin = isLoginRequiredError(failure?.error);
  useEffect(() => {
    if (needsLogin) showGlobalLoginPrompt(OWNER_HUB);
  }, [needsLogin, failure]);

  return {
    isLoading: load.is !== 'ready' && !failure,
    data: load.is === 'ready' ? load.data : null,
    error: failure && !needsLogin ? errorText(failure.error, fallback) : '',
  };
}
