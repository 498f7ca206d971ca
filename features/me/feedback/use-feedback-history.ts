import { useCallback } from 'react';

import { failureText, runningStep } from '@/core/loading/loader';
import { appendPage, hasMore } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';

import { type FeedbackHistoryPage, getMyFeedback } from './api';

const NOTHING: FeedbackHistoryPage = { rows: [], page: 1, lastPage: 1, total: null };

const readFirstPage = () => getMyFeedback({ page: 1 });

export function useFeedbackHistory() {
  const [load, loader] = useLoader<FeedbackHistoryPage>();
  const held = load.is === 'ready' ? load.data : NOTHING;

  /** Dropped while a load runs. */
  const reload = useCallback(
    (step: 'first' | 'refresh' = 'first') => {
      if (!loader.busy) void loader.load(step, readFirstPage);
    },
    [loader],
  );

  return {
    held,
    running: runningStep(load),
    error: failureText(load, '反馈记录加载失败'),
    reload,
    /** Always starts: a load from before the submit would not bring the new report. */
    reloadAfterSubmit: () => loader.load('first', readFirstPage),
    loadMore: () => {
      if (held.rows.length === 0 || !hasMore(held)) return;
      void loader.more(() => getMyFeedback({ page: held.page + 1 }), appendPage);
    },
  };
}
