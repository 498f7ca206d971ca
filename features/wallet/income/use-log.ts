import type { Href } from 'expo-router';
import { useCallback, useEffect } from 'react';

import { requireSessionToken } from '@/core/account/session';
import { wasRefused } from '@/core/api/api-error';
import { lastFailure, runningStep } from '@/core/loading/loader';
import { appendPage } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';
import { failureTextUnlessLogin } from '@/shell/access/failures';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';

export type LogPage<Row = unknown> = { rows: Row[]; page: number; hasMore: boolean };

/** A new one starts the log anew. */
export type LogSource<Page> = {
  ask: (page: number, token: string) => Promise<Page>;
  empty: Page;
  /** Said of a failure that brings no text of its own. */
  failed: string;
  /** Where the login leads back to. */
  path: Href;
};

export type Log = ReturnType<typeof useLog<LogPage>>;

/** How the invited friends and the coin log load. What only the first page brings stays while further ones come. */
export function useLog<Page extends LogPage>(source: LogSource<Page>) {
  const [load, loader] = useLoader<Page>();

  const start = useCallback(
    async (step: 'first' | 'refresh' | 'more', page = 1) => {
      const ask = async () => source.ask(page, await requireSessionToken());
      await (step === 'more' ? loader.more(ask, append) : loader.load(step, ask));

      const failure = lastFailure(loader.get());
      if (!failure) return;
      const needsLogin = isLoginRequiredError(failure.error);
      if (needsLogin) showGlobalLoginPrompt(source.path);
      const hasNoSession = !wasRefused(failure.error);
      if (needsLogin ? hasNoSession : failure.step !== 'more') loader.change(() => source.empty);
    },
    [loader, source],
  );
  useEffect(() => void start('first'), [start]);

  const held = load.is === 'ready' ? load.data : source.empty;
  const running = runningStep(load);
  const failure = lastFailure(load);
  const error = failureTextUnlessLogin(load, source.failed);
  const loadMore = () => void start('more', held.page + 1);

  return {
    held,
    running,
    pageError: failure?.step === 'more' ? '' : error,
    footerError: failure?.step === 'more' ? error : '',
    reload: () => void start('first'),
    loadMore,
    listProps: {
      refreshing: running === 'refresh',
      onRefresh: () => void start('refresh'),
      onEndReached: () => {
        if (held.rows.length > 0 && held.hasMore && !failure) loadMore();
      },
    },
  };
}

const append = <Page extends LogPage>(next: Page, held: Page): Page => ({ ...held, ...appendPage(next, held) });
