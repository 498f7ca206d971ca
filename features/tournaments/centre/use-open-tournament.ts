import { useMemo } from 'react';

import type { TournamentListItem } from '../records';
import { usePush } from './use-push';

/** Opens a tournament at its facts, or, for whoever wants to sign up, at its projects. */
export function useOpenTournament() {
  const push = usePush();
  return useMemo(() => {
    const open = (item: TournamentListItem, params?: { tab: 'projects' }) => {
      if (!item.comp_id) return;
      push({ pathname: '/events/detail', params: { tournamentId: String(item.comp_id), ...params } });
    };
    return {
      openDetail: (item: TournamentListItem) => open(item),
      openSignup: (item: TournamentListItem) => open(item, { tab: 'projects' }),
    };
  }, [push]);
}
