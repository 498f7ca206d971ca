import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { failureText, runningStep } from '@/core/loading/loader';
import { type Paged, appendPage, hasMore, readPages } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';
import { promptingLogin, tellFailure } from '@/shell/access/failures';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { getMineBlacklist, removeMineBlacklist } from '../api';
import type { Blocked } from '../records';

const EMPTY: Paged<Blocked> = { rows: [], page: 1, lastPage: 1, total: null };

const HERE = '/me/blacklist';

const pageOf = (page: number) => promptingLogin(() => getMineBlacklist({ page }), HERE);

export function useBlacklist() {
  const [load, loader] = useLoader<Paged<Blocked>>(accountSessionGuard);
  const [pending, setPending] = useState<Blocked | null>(null);
  const list = load.is === 'ready' ? load.data : EMPTY;

  const reload = useCallback(
    (step: 'first' | 'refresh') => {
      if (!loader.busy) void loader.load(step, pageOf(1));
    },
    [loader],
  );
  useFocusEffect(useCallback(() => reload('first'), [reload]));

  const readAgain = () =>
    loader.load('quiet', () => readPages((page) => getMineBlacklist({ page }), Math.max(1, list.page)));
  const [removing, run] = useDeeds({ get: loader.get, readAgain });

  async function unblock({ id, userId }: Blocked) {
    const end = await run('unblock', {
      send: () => removeMineBlacklist({ userId }),
      take: () => {
        loader.change((held) => ({ ...held, rows: held.rows.filter((row) => row.id !== id) }));
        void readAgain();
      },
      isDone: () => {
        const now = loader.get();
        return now.is === 'ready' && !now.data.rows.some((row) => row.id === id);
      },
      done: () => '已解除拉黑',
      failed: '解除黑名单失败',
    });
    if (!end) return;
    if (end.is === 'done') setPending(null);
    if (!end.isSeen) return;
    if (end.is === 'done') toastEnd(end);
    else tellFailure(end.error, end.text, HERE);
  }

  return {
    list,
    running: runningStep(load),
    error: failureText(load, '黑名单加载失败'),
    reload,
    loadMore: () => {
      if (list.rows.length > 0 && hasMore(list)) void loader.more(pageOf(list.page + 1), appendPage);
    },
    isAsking: pending !== null,
    isRemoving: removing !== null,
    ask: setPending,
    cancel: () => removing || setPending(null),
    confirm: () => pending && void unblock(pending),
  };
}
