import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { requireSessionToken } from '@/core/account/session';
import { type Fields, asText } from '@/core/api/readers';
import { runningStep } from '@/core/loading/loader';
import { type Paged, appendPage, hasMore, readPaged } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';
import { getMineBlacklist, removeMineBlacklist } from '@/core/profile/mine';
import { useAction } from '@/core/use-action';
import { failureTextUnlessLogin, promptingLogin, tellFailure } from '@/shell/access/failures';
import { showAppToast } from '@/ui/overlay/toast';

const readBlocked = (row: Fields) => ({
  id: asText(row.user_id),
  /** Goes back to the service as it came. */
  userId: typeof row.user_id === 'number' ? row.user_id : asText(row.user_id),
  nickname: asText(row.nickname),
  avatar: asText(row.avatar),
  since: asText(row.create_time),
});
export type Blocked = ReturnType<typeof readBlocked>;

const EMPTY: Paged<Blocked> = { rows: [], page: 1, lastPage: 1, total: null };

const HERE = '/me/blacklist';

const askPage = (page: number) =>
  promptingLogin(async (signal) => {
    const reply = await getMineBlacklist({ page, limit: 20, token: await requireSessionToken(), signal });
    return readPaged({ ...reply, list: reply?.data }, page, readBlocked);
  });

/** The one who was unblocked may have been the last of their page. */
async function readPageOrPrevious(page: number, signal: AbortSignal) {
  const list = await askPage(page)(signal);
  return list.rows.length === 0 && page > 1 ? askPage(page - 1)(signal) : list;
}

export function useBlacklist() {
  const [load, loader] = useLoader<Paged<Blocked>>(accountSessionGuard);
  const [pending, setPending] = useState<Blocked | null>(null);
  const [removing, run] = useAction<'unblock'>();
  const list = load.is === 'ready' ? load.data : EMPTY;

  const reload = useCallback(
    (step: 'first' | 'refresh') => {
      if (!loader.busy) void loader.load(step, askPage(1));
    },
    [loader],
  );
  useFocusEffect(useCallback(() => reload('first'), [reload]));

  const unblock = ({ userId }: Blocked) =>
    run('unblock', async (isHere) => {
      try {
        await removeMineBlacklist({ userId, token: await requireSessionToken() });
        if (!isHere()) return;
        showAppToast({ message: '已解除拉黑', type: 'success' });
        setPending(null);
        const held = loader.get();
        void loader.load('quiet', (signal) => readPageOrPrevious(held.is === 'ready' ? held.data.page : 1, signal));
      } catch (error) {
        if (isHere()) tellFailure(error, '解除黑名单失败', HERE);
      }
    });

  return {
    list,
    running: runningStep(load),
    error: failureTextUnlessLogin(load, '黑名单加载失败'),
    reload,
    loadMore: () => {
      if (list.rows.length > 0 && hasMore(list)) void loader.more(askPage(list.page + 1), appendPage);
    },
    isAsking: pending !== null,
    isRemoving: removing !== null,
    ask: setPending,
    cancel: () => removing || setPending(null),
    confirm: () => pending && void unblock(pending),
  };
}
