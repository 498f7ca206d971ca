import { type Fields, type Reader, isWhole } from '@/core/api/readers';
import { Refusal } from '@/core/errors';

import { REGISTRATION_COUPON_VALID_DAYS } from './constants';

/** A whole number from 0 up, also as its text. */
export function isPlatformCount(value: unknown): boolean {
  const number = typeof value === 'string' && value.trim() ? Number(value) : value;
  return isWhole(number, 0);
}

/**
 * Readers for `recordOf` that repair nothing: a doubtful field refuses the whole reply with `text`, since a reward
 * that is shown wrongly is worse than a page that asks to be reloaded.
 */
export function strictReaders(text: string) {
  function refuse(): never {
    throw new Refusal(text);
  }
  const between =
    (least: number, most = Infinity): Reader<number> =>
    (value) =>
      isPlatformCount(value) && Number(value) >= least && Number(value) <= most ? Number(value) : refuse();
  const count = between(0);
  const list = (value: unknown): unknown[] => (Array.isArray(value) ? value : refuse());

  return {
    refuse,
    between,
    count,
    list,
    positive: between(1),
    flag: (value: unknown) => (typeof value === 'boolean' ? value : refuse()),
    name: (value: unknown) => (typeof value === 'string' && value.trim() ? value : refuse()),
    date: (value: unknown) => (typeof value === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(value) ? value : refuse()),
    /** These two are never taken as text. */
    threshold: (value: unknown) => (typeof value === 'number' ? count(value) : refuse()),
    validDays: (value: unknown): number => (value === REGISTRATION_COUPON_VALID_DAYS ? value : refuse()),
    uniqueBy:
      <T extends Fields>(key: keyof T, read: Reader<T>): Reader<T[]> =>
      (value) => {
        const rows = list(value).map((row) => read(row));
        return new Set(rows.map((row) => row[key])).size === rows.length ? rows : refuse();
      },
  };
}

export type StrictReaders = ReturnType<typeof strictReaders>;
