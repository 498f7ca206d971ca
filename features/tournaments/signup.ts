import { isWhole } from '@/core/api/readers';
import { readTime } from '@/core/time';

import type { SignupWindow, TournamentGame, TournamentInfo, TournamentListItem, TournamentProject } from './records';

/**
 * The one rule for whether a tournament or a project takes entries. "open" counts only inside a known
 * window; a record without a status is open only when both ends of its window are known.
 */
export function isTournamentSignupClosed(record: SignupWindow | null | undefined, now = Date.now()): boolean {
  if (!record) return true;
  const cancelled = record.cancellation_status && record.cancellation_status !== 'none';
  if (record.signup_model === 'platform_squad' && cancelled) return true;

  const status = record.signup_status?.trim().toLowerCase();
  if (status && status !== 'open') return true;

  const start = readTime(record.signup_start_time ?? record.start_time);
  const end = readTime(record.signup_end_time ?? record.end_time);
  if (start && now < start.getTime()) return true;
  if (end && now >= end.getTime()) return true;
  return status !== 'open' && !(start && end);
}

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
