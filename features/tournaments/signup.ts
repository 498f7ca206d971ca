import { isWhole } from '@/core/api/readers';
import { readTime } from '@/core/time';

import type { SignupWindow, TournamentGame, TournamentInfo, TournamentListItem, TournamentProject } from './records';

export const SIGNUP_TEXTS = { soon: '报名未开始', open: '报名中', closed: '报名已结束' };

/**
 * The one rule for whether a tournament or a project takes entries. "open" counts only inside a known
 * window; a record without a status is open only when both ends of its window are known.
 */
export function signupOf(record: SignupWindow | null | undefined, now = Date.now()): keyof typeof SIGNUP_TEXTS {
  if (!record) return 'closed';
  const cancelled = record.cancellation_status && record.cancellation_status !== 'none';
  if (record.signup_model === 'platform_squad' && cancelled) return 'closed';

  const status = record.signup_status?.trim().toLowerCase();
  const isShut = !!status && status !== 'open';
  // Matches that are still to come don't tell of a signup that is over.
  const start = readTime(record.signup_start_time ?? (isShut ? null : record.start_time));
  const end = readTime(record.signup_end_time ?? record.end_time);
  if (end && now >= end.getTime()) return 'closed';
  // A page that waits for the start still holds "upcoming" when it has come.
  if (status === 'upcoming' || (start && now < start.getTime())) return 'soon';
  if (isShut) return 'closed';
  return status || (start && end) ? 'open' : 'closed';
}

export const isTournamentSignupClosed = (record: SignupWindow | null | undefined, now?: number): boolean =>
  signupOf(record, now) !== 'open';

/** Whether a card offers to sign up: what has ended never does, however its window stands. */
export const canSignupHomeTournament = (item: TournamentListItem): boolean =>
  Number(item.comp_id) > 0 && item.event_status !== 'ended' && !isTournamentSignupClosed(item);

type Bootstrap = {
  info?: Partial<TournamentInfo> | null;
  categories?: TournamentProject[];
  games?: TournamentGame[];
  loading?: boolean;
  error?: unknown;
};

/** The projects of a tournament that take a team made for it, and their games. */
export function getLegacyTeamSignupOptions({ info, categories = [], games = [], loading, error }: Bootstrap = {}) {
  if (loading || error || isTournamentSignupClosed(info)) return { categories: [], games: [] };
  const open = categories.filter(
    (project) =>
      Number(project.category_id) > 0 &&
      project.type === 2 &&
      project.signup_model === 'legacy_team' &&
      project.signup_lock_status !== 1 &&
      !isTournamentSignupClosed(project),
  );
  const played = new Set(open.map((project) => project.comp_game_id));
  return { categories: open, games: games.filter((game) => played.has(game.comp_game_id)) };
}

/** A fee in whole diamonds; anything else is not settled yet. */
export function formatTournamentFee(fee: unknown, unit = ''): string {
  const amount = typeof fee === 'string' && /^(0|[1-9]\d*)$/.test(fee) ? Number(fee) : fee;
  if (!isWhole(amount, 0)) return '费用待确认';
  if (amount === 0) return '免费';
  return unit ? `${amount} 钻石 / ${unit}` : `${amount} 钻石`;
}
