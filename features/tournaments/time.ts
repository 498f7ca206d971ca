import type { Time } from './records';

/** From here on a number counts milliseconds, below it seconds. */
const FIRST_MILLISECONDS = 1e12;

/** Null where there is no time: missing, unreadable, 0 or below. */
export function readTime(value: Time | undefined): Date | null {
  const number = Number(value ?? 0);
  if (!(number > 0)) return null;
  const date = new Date(number < FIRST_MILLISECONDS ? number * 1000 : number);
  return Number.isNaN(date.getTime()) ? null : date;
}

const two = (number: number) => String(number).padStart(2, '0');

export const dateText = (date: Date) => `${date.getFullYear()}.${two(date.getMonth() + 1)}.${two(date.getDate())}`;

export const clockText = (date: Date) => `${two(date.getHours())}:${two(date.getMinutes())}`;
