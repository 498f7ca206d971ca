import { useEffect } from 'react';

import { failureText, lastFailure, runningStep } from '@/core/loading/loader';
import { type Paged, appendPage } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';
import { promptingLogin } from '@/shell/access/failures';

import { getMineExperienceLog } from '../api';
import type { Experience } from '../records';

type Log = Paged<Experience>;
const EMPTY: Log = { rows: [], page: 1, lastPage: 1, total: null };

const pageOf = (page: number) => promptingLogin(() => getMineExperienceLog({ page }), '/me/experience-log');

export function useExperienceLog() {
  const [load, loader] = useLoader<Log>();
  useEffect(() => void loader.load('first', pageOf(1)), [loader]);

  const log = load.is === 'ready' ? load.data : EMPTY;
  /** One load at a time: what is asked for meanwhile is dropped. A first page that fails takes the rows with it. */
  const start = (step: 'first' | 'refresh') => {
    if (!loader.busy) void loader.load(step, pageOf(1), { drop: 'if it fails' });
  };
  return {
    log,
    running: runningStep(load),
    hasFailed: lastFailure(load) !== undefined,
    error: failureText(load, '等级明细加载失败'),
    reload: () => start('first'),
    refresh: () => start('refresh'),
    loadMore: () => void loader.more(pageOf(log.page + 1), appendPage),
  };
}
