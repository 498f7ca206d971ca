import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';

import { wait } from '@/core/async';
import { getHomePrefetchSnapshot, prefetchHomeData } from '@/core/commerce/home-prefetch';
import { useAction } from '@/core/use-action';
import { HOME_LAYOUT } from '@/ui/tokens';

import { getHomeHotTournamentSnapshot, prefetchHomeHotTournaments } from './hot-tournaments';

/** One half of the feed. It starts from what its store holds, and a failure leaves its data in place. */
function useHalf<T>(
  getSnapshot: () => { status: string; data: T },
  prefetch: (options: { force: boolean }) => Promise<T>,
  failure: string,
) {
  const [half, setHalf] = useState(() => {
    const { status, data } = getSnapshot();
    return { data, loading: status !== 'success', error: '' };
  });
  const load = useCallback(
    (force: boolean) =>
      prefetch({ force }).then(
        (data) => setHalf({ data, loading: false, error: '' }),
        () => setHalf(({ data }) => ({ data, loading: false, error: failure })),
      ),
    [prefetch, failure],
  );
  return [half, load] as const;
}

/** Banners and hot tournaments. One load runs at a time: whatever asks for another meanwhile is dropped. */
export function useHomeFeed() {
  const [home, loadHome] = useHalf(getHomePrefetchSnapshot, prefetchHomeData, '活动加载失败，请重试');
  const [hot, loadHot] = useHalf(getHomeHotTournamentSnapshot, prefetchHomeHotTournaments, '赛事加载失败，请重试');
  const [running, run] = useAction<'refresh' | 'quiet'>();

  const loadHomeFeed = useCallback(
    ({ force = false, showIndicator = false } = {}) =>
      void run(showIndicator ? 'refresh' : 'quiet', () =>
        Promise.all([loadHome(force), loadHot(force), showIndicator && wait(HOME_LAYOUT.refreshMinimumMs)]),
      ),
    [run, loadHome, loadHot],
  );

  useEffect(() => loadHomeFeed(), [loadHomeFeed]);
  const isFirstFocus = useRef(true);
  useFocusEffect(
    useCallback(() => {
      if (!isFirstFocus.current) loadHomeFeed({ force: true });
      isFirstFocus.current = false;
    }, [loadHomeFeed]),
  );

  return {
    home,
    hot,
    refreshing: running === 'refresh',
    handleRefresh: () => loadHomeFeed({ force: true, showIndicator: true }),
  };
}
