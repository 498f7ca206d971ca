import { useCallback, useEffect } from 'react';

import { callAsAccount } from '@/core/account/work';
import { failureText, lastFailure, runningStep } from '@/core/loading/loader';
import { appendPage } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';
import { promptingLogin } from '@/shell/access/failures';

export type LogPage<Row = unknown> = { rows: Row[]; page: number; hasMore: boolean };

/** A new one starts the log anew. */
export type LogSource<Page> = {
  ask: (page: number, token: string) => Promise<Page>;
  empty: Page;
  /** Said of a failure that brings no text of its own. */
  failed: string;
};

export type Log = ReturnType<typeof useLog<LogPage>>;

const append = <Page extends LogPage>(next: Page, held: Page): Page => ({ ...held, ...appendPage(next, held) });

/** How the invited friends and the coin log load. What only the first page brings stays while further ones come. */
export function useLog<Page extends LogPage>(source: LogSource<Page>) {
  const [load, loader] = useLoader<Page>();

  const askFor = useCallback(
    (page: number) => promptingLogin(() => callAsAccount((token) => source.ask(page, token))),
    [source],
  );
  const start = useCallback(
    (step: 'first' | 'refresh') => void loader.load(step, askFor(1), { drop: 'if it fails' }),
    [loader, askFor],
  );
  useEffect(() => start('first'), [start]);

  const held = load.is === 'ready' ? load.data : source.empty;
  const running = runningStep(load);
  const failure = lastFailure(load);
  const error = failureText(load, source.failed);
  const loadMore = () => void loader.more(askFor(held.page + 1), append);

  return {
    held,
    running,
    pageError: failure?.step === 'more' ? '' : error,
    footerError: failure?.step === 'more' ? error : '',
    reload: () => start('first'),
    loadMore,
    listProps: {
      refreshing: running === 'refresh',
      onRefresh: () => start('refresh'),
      onEndReached: () => {
        if (held.rows.length > 0 && held.hasMore && !failure) loadMore();
      },
    },
  };
}
