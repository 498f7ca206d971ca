import { useCallback } from 'react';

import { failureText, lastFailure, runningStep } from '@/core/loading/loader';
import { type Paged, appendPage, hasMore } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';

import { getMyFeedback } from '../api';
import type { Feedback } from '../records';

const NOTHING: Paged<Feedback> = { rows: [], page: 1, lastPage: 1, total: null };

const readFirstPage = () => getMyFeedback({ page: 1 });

export function useFeedbackHistory() {
  const [load, loader] = useLoader<Paged<Feedback>>();
  const held = load.is === 'ready' ? load.data : NOTHING;

  /** Dropped while a load runs. */
  const reload = useCallback(
    (step: 'first' | 'refresh' = 'first') => {
      if (!loader.busy) void loader.load(step, readFirstPage);
    },
    [loader],
  );

  function loadMore() {
    if (held.rows.length === 0 || !hasMore(held)) return;
    void loader.more(() => getMyFeedback({ page: held.page + 1 }), appendPage);
  }

  return {
    held,
    running: runningStep(load),
    error: failureText(load, '反馈记录加载失败'),
    reload,
    /** Always starts: a load from before a submit would not bring the new report. */
    onShow: { get: loader.get, readAgain: () => loader.load('first', readFirstPage) },
    loadMore,
    retry: () => (lastFailure(load)?.step === 'more' ? loadMore() : reload()),
  };
}
