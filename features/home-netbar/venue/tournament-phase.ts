import { asNumber } from '@/core/api/readers';
import type { TournamentListItem } from '@/features/tournaments/records';

const PHASE_TEXTS = new Map([
  ['signup', '报名中'],
  ['pending', '未开始'],
  ['running', '进行中'],
  ['ended', '已结束'],
]);

/** Signup is over at its last second, a match only after it. */
function phaseOf(item: TournamentListItem): string {
  const now = Math.floor(Date.now() / 1000);
  const signupStart = asNumber(item.signup_start_time);
  const signupEnd = asNumber(item.signup_end_time);
  const start = asNumber(item.start_date);
  const end = asNumber(item.end_date);

  if (signupStart > 0 && signupStart <= now && now < signupEnd) return 'signup';
  if (now < start) return 'pending';
  if (start > 0 && now <= end) return 'running';
  return end > 0 && end < now ? 'ended' : '';
}

/** The netbar service may leave out what a card shows: the phase follows from the times then. */
export function normalizeNetbarTournament(item: TournamentListItem): TournamentListItem {
  const event_status = item.event_status || phaseOf(item);
  return {
    ...item,
    event_status,
    event_status_text: item.event_status_text || (PHASE_TEXTS.get(event_status) ?? ''),
    square_pic: item.square_pic || item.pic,
  };
}
