import { asNumber } from './api/readers';

export const DAY_MS = 86_400_000;

/**
 * Null where there is no time: missing, unreadable, 0 or below. From `firstMilliseconds` on a number
 * counts milliseconds, below it seconds.
 */
export function readTime(value: unknown, firstMilliseconds = 1e12): Date | null {
  const number = asNumber(value);
  if (number <= 0) return null;
  const date = new Date(number < firstMilliseconds ? number * 1000 : number);
  return Number.isNaN(date.getTime()) ? null : date;
}

export const twoDigits = (number: number) => String(number).padStart(2, '0');

/** "2026.03.08" by the device's own clock, like `clockText`. */
export const dateText = (date: Date, between = '.') =>
  [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join(between);

export const clockText = (date: Date) => `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;

/** "2026.03.08 19:30". */
export const minuteText = (date: Date, between = '.') => `${dateText(date, between)} ${clockText(date)}`;

/** "03.08 19:30". */
export const minuteTextWithoutYear = (date: Date, between = '.') =>
  `${twoDigits(date.getMonth() + 1)}${between}${twoDigits(date.getDate())} ${clockText(date)}`;

/** "2026/3/8". */
export const unpaddedDateText = (date: Date) => `${date.getFullYear()}/${date.getMonth() + 1}/${date.getDate()}`;

const BEIJING_AHEAD_MS = 8 * 3_600_000;

/** What calendar and clock show in UTC+8, the service's zone, wherever the device is. January is 1, Sunday 0. */
export function beijingFields(date: Date) {
  const shifted = new Date(date.getTime() + BEIJING_AHEAD_MS);
  return {
    year: shifted.getUTCFullYear(),
    month: shifted.getUTCMonth() + 1,
    day: shifted.getUTCDate(),
    weekday: shifted.getUTCDay(),
    hour: shifted.getUTCHours(),
    minute: shifted.getUTCMinutes(),
    second: shifted.getUTCSeconds(),
  };
}

/** "2026-03-08", as the service writes a day. */
export function beijingDateText(date: Date): string {
  const { year, month, day } = beijingFields(date);
  return `${year}-${twoDigits(month)}-${twoDigits(day)}`;
}

export function beijingClockText(date: Date): string {
  const { hour, minute } = beijingFields(date);
  return `${twoDigits(hour)}:${twoDigits(minute)}`;
}

/** "2026-03-08 19:30". */
export const beijingMinuteText = (date: Date) => `${beijingDateText(date)} ${beijingClockText(date)}`;

/** The way back from that text; null for one that names no time. */
export function readBeijingMinute(text: string): Date | null {
  const date = new Date(`${text.replace(' ', 'T')}:00+08:00`);
  // Some engines take 31 February and 24:00, and roll them over.
  return !Number.isNaN(date.getTime()) && beijingMinuteText(date) === text ? date : null;
}
