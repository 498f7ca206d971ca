import type { Time } from './records';

/**
 * Null where there is no time: missing, unreadable, 0 or below. From `firstMilliseconds` on a number
 * counts milliseconds, below it seconds.
 */
export function readTime(value: Time | undefined, firstMilliseconds = 1e12): Date | null {
  const number = Number(value ?? 0);
  if (!(number > 0)) return null;
  const date = new Date(number < firstMilliseconds ? number * 1000 : number);
  return Number.isNaN(date.getTime()) ? null : date;
}

/** The times of projects count in milliseconds earlier than others. */
export const readProjectTime = (value: Time | undefined) => readTime(value, 1e10);

const two = (number: number) => String(number).padStart(2, '0');

export const dateText = (date: Date) => `${date.getFullYear()}.${two(date.getMonth() + 1)}.${two(date.getDate())}`;

export const clockText = (date: Date) => `${two(date.getHours())}:${two(date.getMinutes())}`;
