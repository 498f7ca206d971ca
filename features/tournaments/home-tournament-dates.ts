import { dateText, readTime } from '@/core/time';

import type { Time } from './records';

export function formatHomeTournamentDate(time: Time | undefined): string {
  const date = readTime(time);
  return date ? dateText(date) : '待公布';
}

/** One date where both ends fall on the same day. */
export function formatHomeTournamentRange(start: Time | undefined, end: Time | undefined): string {
  const [from, to] = [formatHomeTournamentDate(start), formatHomeTournamentDate(end)];
  return from === to ? from : `${from} – ${to}`;
}
