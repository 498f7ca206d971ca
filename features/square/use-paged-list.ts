import { useCallback, useEffect, useMemo } from 'react';

import { type LoadAccount, lastFailure, runningStep } from '@/core/loading/loader';
import { readPages } from '@/core/loading/paging';
import { keysOf, mergeRows } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { toastFailure } from '@/ui/overlay/failure-toast';

const PAGE_SIZE = 10;
const NO_ROWS: never[] = [];

type Pages<T> = { rows: T[]; page: number; mayHaveMore: boolean };

/** A new function starts a new list. */
export type AskPage<T> = (page: number, signal: AbortSignal) => Promise<T[]>;

type Options = {
  /** Said of a failure that brings no text of its own. */
  failed: string;
  account?: LoadAccount;
};

export type PagedList<T extends { id: string }> = ReturnType<typeof usePagedList<T>>;

/** A new post or comment shifts the pages, so the next one brings a row again. Rows without an id are all kept. */
function joinPages<T extends { id: string }>(next: Pages<T>, held: Pages<T>): Pages<T> {
  let unnamed = 0;
  return { ...next, rows: mergeRows(held.rows, next.rows, (row) => row.id || `unnamed ${unnamed++}`) };
}

/** How every list of the square loads: a full page means that another may follow. */
export function usePagedList<T extends { id: string }>(askPage: AskPage<T>, options: Options) {
  const { failed, account } = options;
  const [load, loader] = useLoader<Pages<T>>(account);

  const ask = useCallback(
    (page: number) => async (signal: AbortSignal) => {
      const rows = await askPage(page, signal);
      return { rows, page, mayHaveMore: rows.length >= PAGE_SIZE };
    },
    [askPage],
  );

  const start = useCallback(() => void loader.load('first', ask(1), { drop: 'now' }), [ask, loader]);
  useEffect(start, [start]);

  /** Rows that outlive a failed load leave no room for its text, so that is a toast. */
  const failureOverRows = useCallback(() => {
    const now = loader.get();
    return now.is === 'ready' && now.data.rows.length > 0 ? now.failed : undefined;
  }, [loader]);

  const refresh = useCallback(async () => {
    await loader.load('refresh', ask(1));
    const failure = failureOverRows();
    if (failure) toastFailure(failure.error, failed);
  }, [ask, failed, failureOverRows, loader]);

  /** As far as its reader has come, who keeps the place. */
  const readAgain = useCallback(() => {
    const now = loader.get();
    const count = now.is === 'ready' ? Math.ceil(now.data.rows.length / PAGE_SIZE) : 0;
    return loader.load('quiet', (signal) => readPages((page) => ask(page)(signal), count || 1, joinPages));
  }, [ask, loader]);

  /** Edits the rows that are held; before a page has come there are none to edit. */
  const changeRows = useCallback(
    (edit: (rows: T[]) => T[]) => loader.change((held) => ({ ...held, rows: edit(held.rows) })),
    [loader],
  );

  /** All rows behind those that go move up in the service's pages: the next one to ask for is no longer the next. */
  const dropRows = useCallback(
    (isGone: (row: T) => boolean) => {
      const now = loader.get();
      if (now.is !== 'ready' || !now.data.rows.some(isGone)) return;
      // What was asked for before would bring them back, or be counted with them.
      loader.stop();
      loader.change((held) => {
        const rows = held.rows.filter((row) => !isGone(row));
        return { ...held, rows, page: Math.min(held.page, Math.floor(rows.length / PAGE_SIZE)) };
      });
    },
    [loader],
  );

  function loadMore() {
    const now = loader.get();
    if (now.is === 'ready' && now.data.mayHaveMore) void loader.more(ask(now.data.page + 1), joinPages);
  }

  const rows: T[] = load.is === 'ready' ? load.data.rows : NO_ROWS;
  const keys = useMemo(() => keysOf(rows, (row) => row.id), [rows]);

  return {
    load,
    loader,
    failed,
    start,
    refresh,
    readAgain,
    failureOverRows,
    loadMore,
    changeRows,
    dropRows,
    /** For `AppList`. */
    listProps: {
      data: rows,
      keyExtractor: (_: T, index: number) => keys[index]!,
      refreshing: runningStep(load) === 'refresh',
      onRefresh: refresh,
      onEndReachedThreshold: 0.35,
      onEndReached: () => {
        // A page that failed is asked for again by its button, not by every move of the list.
        if (lastFailure(loader.get())?.step !== 'more') loadMore();
      },
    },
  };
}
