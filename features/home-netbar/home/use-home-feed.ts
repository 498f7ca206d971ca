import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';

import { wait } from '@/core/async';
import { getHomePrefetchSnapshot, prefetchHomeData } from '@/core/home/prefetch';
import { useAction } from '@/core/use-action';
import { HOME_LAYOUT } from '@/ui/tokens';

import { getHomeHotTournamentSnapshot, prefetchHomeHotTournaments } from './hot-tournaments';

/**
 * One half of the feed. It starts from what its store holds, and a failure leaves its data in place. Whatever asks for
 * another load meanwhile gets the one that runs.
 */
function useHalf<T>(
  getSnapshot: () => { status: string; data: T },
  prefetch: (options: { force: boolean }) => Promise<T>,
  failure: string,
) {
  const [half, setHalf] = useState(() => {
    const { status, data } = getSnapshot();
    return { data, loading: status !== 'success', error: '' };
  });
  const running = useRef<Promise<void>>(null);
  const load = useCallback(
    (force: boolean) =>
      (running.current ??= prefetch({ force })
        .then(
          (data) => setHalf({ data, loading: false, error: '' }),
          () => setHalf(({ data }) => ({ data, loading: false, error: failure })),
        )
        .finally(() => (running.current = null))),
    [prefetch, failure],
  );
  return [half, load] as const;
}

/** Banners and hot tournaments. Each loads for itself: one that fails can be tried again while the other still runs. */
export function useHomeFeed() {
  const [home, loadHome] = useHalf(getHomePrefetchSnapshot, prefetchHomeData, '活动加载失败，请重试');
  const [hot, loadHot] = useHalf(getHomeHotTournamentSnapshot, prefetchHomeHotTournaments, '赛事加载失败，请重试');
  const [running, run] = useAction();

  const loadHomeFeed = useCallback(
    (force: boolean) => Promise.all([loadHome(force), loadHot(force)]),
    [loadHome, loadHot],
  );

  useEffect(() => void loadHomeFeed(false), [loadHomeFeed]);
  const isFirstFocus = useRef(true);
  useFocusEffect(
    useCallback(() => {
      if (!isFirstFocus.current) void loadHomeFeed(true);
      isFirstFocus.current = false;
    }, [loadHomeFeed]),
  );

  return {
    home,
    hot,
    refreshing: running !== null,
    handleRefresh: () => {
      // Also where an earlier pull still shows.
      const loaded = loadHomeFeed(true);
      void run('refresh', () => Promise.all([loaded, wait(HOME_LAYOUT.refreshMinimumMs)]));
    },
  };
}
