import { onAccountChange } from '@/core/account/account-change';
import type { PagedList } from '@/core/api/lists';
import { wait, withTimeLimit } from '@/core/async';
import { cacheHomeGiftCatalog } from '@/core/commerce/gift-catalogue';

import { type HomeIndexData, getGameUserList, getHomeIndex } from './calls';

type Prefetched<T> = {
  status: 'idle' | 'loading' | 'success' | 'error';
  /** Of the last success; outlives a later failure. */
  data: T | null;
  error: unknown;
  /** The running load. */
  promise: Promise<T> | null;
};

export type HomePrefetchResult = {
  homeData: HomeIndexData | undefined;
  companionUserList: unknown[];
};

type HomeCalls = {
  fetchHomeIndex: (query: { type: number }) => Promise<HomeIndexData | undefined>;
  fetchFeaturedCompanions: (query: typeof DEFAULT_FEATURED_COMPANION_PARAMS) => Promise<PagedList>;
  cacheHomeGiftCatalog: (homeData: HomeIndexData | undefined) => void;
};

export const DEFAULT_FEATURED_COMPANION_PARAMS = {
  city_id: 0,
  currenttiezi: 0,
  latitude: '',
  longitude: '',
  page: 1,
  paixutitle: '',
  searchKey: '',
  sextitle: '',
  tagsindex: 0,
  tesetitle: '',
  xiaolei: '',
};

export const DEFAULT_HOME_PREFETCH_TIMEOUT_MS = 2000;
const DEFAULT_HOME_PREFETCH_RETRY_COUNT = 6;
const DEFAULT_HOME_PREFETCH_RETRY_DELAY_MS = 800;

/**
 * Data loaded ahead of the screen that shows it. Callers share a running load; a forced one starts
 * anew, and from then on only the newest may write. A change of account empties it.
 */
export function createPrefetch<T>(load: () => Promise<T>) {
  const empty: Prefetched<T> = { status: 'idle', data: null, error: null, promise: null };
  let state = empty;

  function resetHomePrefetch() {
    state = empty;
  }
  onAccountChange(resetHomePrefetch);

  function prefetch({ force = false } = {}): Promise<T> {
    if (!force && state.promise) return state.promise;
    if (!force && state.status === 'success') return Promise.resolve(state.data as T);

    const own: Promise<T> = load().then(
      (data) => {
        // Whoever waited for an overtaken load gets what the newest one brings, never another account's.
        if (state.promise !== own) return state.promise ?? state.data ?? prefetch();
        state = { status: 'success', data, error: null, promise: null };
        return data;
      },
      (error: unknown) => {
        if (state.promise === own) state = { ...state, status: 'error', error, promise: null };
        throw error;
      },
    );
    state = { ...state, status: 'loading', error: null, promise: own };
    return own;
  }

  /**
   * Null after a failure or when the time is up; the load itself goes on. A time of 0 is no limit.
   */
  async function waitFor({ timeoutMs = DEFAULT_HOME_PREFETCH_TIMEOUT_MS } = {}): Promise<T | null> {
    const result = prefetch().catch(() => null);
    if (!(timeoutMs > 0 && Number.isFinite(timeoutMs))) return result;
    return withTimeLimit(result, timeoutMs, new Error('The time is up')).catch(() => null);
  }

  return { getSnapshot: () => state, prefetch, waitFor };
}

async function withRetries<T>(work: () => Promise<T>): Promise<T> {
  for (let retry = 0; retry < DEFAULT_HOME_PREFETCH_RETRY_COUNT; retry += 1) {
    try {
      return await work();
    } catch {
      await wait(DEFAULT_HOME_PREFETCH_RETRY_DELAY_MS);
    }
  }
  return work();
}

export const createHomePrefetchController = (calls: HomeCalls) =>
  createPrefetch(() =>
    withRetries(async (): Promise<HomePrefetchResult> => {
      const [homeData, companions] = await Promise.all([
        calls.fetchHomeIndex({ type: 1 }),
        calls.fetchFeaturedCompanions(DEFAULT_FEATURED_COMPANION_PARAMS),
      ]);
      calls.cacheHomeGiftCatalog(homeData);
      return { homeData, companionUserList: companions.list };
    }),
  );

const homePrefetchController = createHomePrefetchController({
  fetchHomeIndex: getHomeIndex,
  fetchFeaturedCompanions: getGameUserList,
  cacheHomeGiftCatalog,
});

export const getHomePrefetchSnapshot = homePrefetchController.getSnapshot;
export const prefetchHomeData = homePrefetchController.prefetch;
export const waitForHomePrefetch = homePrefetchController.waitFor;
