import { dateText, minuteText, readTime } from '@/core/time';

import type { Time } from '../records';

/** What is no time may be a date that somebody wrote out, and is shown as it came. */
function timeText(time: Time | undefined, write: (date: Date) => string): string {
  const date = readTime(time);
  if (date) return write(date);
  return Number(time ?? 0) <= 0 ? '' : String(time);
}

export const formatTournamentDate = (time: Time | undefined) => timeText(time, dateText);

export const formatTournamentDateTime = (time: Time | undefined) => timeText(time, minuteText);

export function formatHomeTournamentDate(time: Time | undefined): string {
  const date = readTime(time);
  return date ? dateText(date) : '待公布';
}

/** One date where both ends fall on the same day. */
export function formatHomeTournamentRange(start: Time | undefined, end: Time | undefined): string {
  const [from, to] = [formatHomeTournamentDate(start), formatHomeTournamentDate(end)];
  return from === to ? from : `${from} – ${to}`;
}
