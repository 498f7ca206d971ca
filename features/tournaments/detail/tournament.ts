import { Refusal } from '@/core/errors';
import { type Paged, appendPage } from '@/core/loading/paging';

import { getTournamentBootstrap, getTournamentSchedulesV3 } from '../api';
import { dict } from '../dictionary';
import {
  type TournamentBootstrap,
  type TournamentDictEntry,
  type TournamentSchedule,
  normalizeTournamentBootstrap,
} from '../records';

const MATCHES_PER_PAGE = 6;

/** All that the page of a tournament shows, whatever tab is open. */
export type Tournament = Pick<TournamentBootstrap, 'info' | 'categories'> & {
  matches: Paged<TournamentSchedule>;
  dicts: Record<'signupStatus' | 'categoryType' | 'scheduleStatus', TournamentDictEntry[]>;
};

const loadMatches = (comp_id: string, page: number, signal: AbortSignal) =>
  getTournamentSchedulesV3({ comp_id, page, limit: MATCHES_PER_PAGE }, { signal });

export async function loadTournament(comp_id: string, signal: AbortSignal): Promise<Tournament> {
  if (!comp_id) throw new Refusal('缺少赛事信息');
  const [bootstrap, matches, signupStatus, categoryType, scheduleStatus] = await Promise.all([
    getTournamentBootstrap({ comp_id }, { signal }),
    loadMatches(comp_id, 1, signal),
    dict('signup_status'),
    dict('category_type'),
    dict('schedule_status'),
  ]);
  const { info, categories } = normalizeTournamentBootstrap(bootstrap);
  return { info, categories, matches, dicts: { signupStatus, categoryType, scheduleStatus } };
}

export async function loadMoreMatches(comp_id: string, held: Tournament, signal: AbortSignal) {
  const next = await loadMatches(comp_id, held.matches.page + 1, signal);
  return { ...held, matches: appendPage(next, held.matches) };
}
