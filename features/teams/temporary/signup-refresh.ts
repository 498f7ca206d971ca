import type { NumberOrText } from '@/core/api/envelope';
import { asId } from '@/core/api/readers';

/** The tournaments whose signups were changed in this run of the app. */
const TournamentSignupRefreshSet = new Set<string>();

export function markTournamentSignupRefresh(compId?: NumberOrText | null): void {
  const id = asId(compId);
  if (id) TournamentSignupRefreshSet.add(id);
}

/** True once for a marked tournament: whoever gets that loads its signups afresh. */
export const consumeTournamentSignupRefresh = (compId?: NumberOrText | null): boolean =>
  TournamentSignupRefreshSet.delete(asId(compId));
