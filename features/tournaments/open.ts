import { openRoute } from '@/ui/page/open-route';

import type { TournamentListItem } from './records';
import { getTournamentMatchRoute } from './schedule';
import { canSignupHomeTournament } from './signup';

type Named = Pick<TournamentListItem, 'comp_id'>;

function open({ comp_id }: Named, params?: { tab: 'projects' }) {
  if (comp_id) openRoute({ pathname: '/events/detail', params: { tournamentId: comp_id, ...params } });
}

export const openTournament = (item: Named) => open(item);

/** Whoever wants to sign up starts at the tournament's projects. */
export const openTournamentSignup = (item: TournamentListItem) => open(item, { tab: 'projects' });

/** The signup may have ended since the card was drawn; then only the tournament opens. */
export const openSignupIfOpen = (item: TournamentListItem) =>
  (canSignupHomeTournament(item) ? openTournamentSignup : openTournament)(item);

export function openMatch({ s_id }: { s_id: string }, section?: 'replay'): void {
  const route = getTournamentMatchRoute(s_id, section);
  if (route) openRoute(route);
}
