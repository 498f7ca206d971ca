import { createPrefetch } from '@/core/home/prefetch';
import { getTournamentListV3 } from '@/features/tournaments/api';
import type { TournamentListItem } from '@/features/tournaments/records';

export const HOME_HOT_TOURNAMENT_PARAMS = Object.freeze({ is_hot: 1, page: 1, limit: 10 } as const);
export const DEFAULT_HOME_HOT_TOURNAMENT_TIMEOUT_MS = 2000;

type Options = {
  fetchTournamentList: (query: typeof HOME_HOT_TOURNAMENT_PARAMS) => Promise<{ rows: TournamentListItem[] }>;
  defaultTimeoutMs?: number;
};

/** The hot tournaments outlive the home screen, so that one built anew shows them at once. */
export function createHomeHotTournamentController(options: Options) {
  const { fetchTournamentList, defaultTimeoutMs = DEFAULT_HOME_HOT_TOURNAMENT_TIMEOUT_MS } = options;
  const store = createPrefetch(async () => (await fetchTournamentList(HOME_HOT_TOURNAMENT_PARAMS)).rows);
  const stored = () => store.getSnapshot().data ?? [];
  let newest: Promise<unknown>;

  return {
    getHomeHotTournamentSnapshot: () => ({ ...store.getSnapshot(), data: stored() }),

    /** Only the newest fetch tells of its failure; whoever waited for an overtaken one gets what is stored. */
    prefetchHomeHotTournaments: ({ force = false } = {}) => {
      const own = store.prefetch({ force });
      newest = own;
      return own.catch((error: unknown) => {
        if (own === newest) throw error;
        return stored();
      });
    },

    waitForHomeHotTournaments: ({ timeoutMs = defaultTimeoutMs } = {}) => store.waitFor({ timeoutMs }),
  };
}

export const { getHomeHotTournamentSnapshot, prefetchHomeHotTournaments, waitForHomeHotTournaments } =
  createHomeHotTournamentController({ fetchTournamentList: getTournamentListV3 });
