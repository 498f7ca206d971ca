import { useRouter } from 'expo-router';
import { useCallback } from 'react';

import type { TournamentListItem } from './records';
import { getTournamentMatchRoute } from './schedule';

// A page still takes taps while the next one slides over it. `navigate` opens that one only once.

/** Opens a tournament at its facts, or, for whoever wants to sign up, at its projects. */
export function useOpenTournament() {
  const router = useRouter();
  const open = useCallback(
    ({ comp_id }: TournamentListItem, params?: { tab: 'projects' }) => {
      if (!comp_id) return;
      router.navigate({ pathname: '/events/detail', params: { tournamentId: comp_id, ...params } });
    },
    [router],
  );
  return {
    openDetail: useCallback((item: TournamentListItem) => open(item), [open]),
    openSignup: useCallback((item: TournamentListItem) => open(item, { tab: 'projects' }), [open]),
  };
}

export function useOpenMatch() {
  const router = useRouter();
  return useCallback(
    ({ s_id }: { s_id: string }, section?: 'replay') => {
      const route = getTournamentMatchRoute(s_id, section);
      if (route) router.navigate(route);
    },
    [router],
  );
}
