import type { Href } from 'expo-router';
import { useEffect, useEffectEvent, useLayoutEffect, useReducer, useState } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { AccountChanged, errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';

import { type NetbarPlayerPage, pageCount } from './rules';

/** Loads from nothing whenever `key` changes. What comes for an earlier account is as if it had never come. */
export function usePlayerQuery<T>(ask: () => Promise<T>, key: string, loginReturn: Href & string) {
  const [load, loader] = useLoader<T>(accountSessionGuard);
  const [refreshes, refresh] = useReducer((count) => count + 1, 0);

  const start = useEffectEvent(() => void loader.load('first', ask, { drop: 'now' }));
  // Before anything is painted, or the rows of one key would flash by under the next.
  useLayoutEffect(() => start(), [key, refreshes]);

  const failure = load.is === 'failed' && !(load.error instanceof AccountChanged) ? load : undefined;
  const needsLogin = isLoginRequiredError(failure?.error);
  useEffect(() => {
    if (needsLogin) showGlobalLoginPrompt(loginReturn);
  }, [needsLogin, failure, loginReturn]);

  return {
    data: load.is === 'ready' ? load.data : undefined,
    error: failure && !needsLogin ? errorText(failure.error, '读取失败，请重试') : '',
    loading: load.is !== 'ready' && !failure,
    refresh,
  };
}

/** One page of companions at a time. When the list has shrunk from under the page on show, its last page loads. */
export function usePlayerPage(
  ask: (page: number) => Promise<NetbarPlayerPage>,
  key: string,
  loginReturn: Href & string,
) {
  const [page, setPage] = useState(1);
  const query = usePlayerQuery(() => ask(page), `${key}:${page}`, loginReturn);
  if (query.data?.page === page && page > pageCount(query.data)) setPage(pageCount(query.data));
  return { ...query, page, setPage };
}
