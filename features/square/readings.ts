// The two ways in which the square reads a field. Unlike the core's readers they tell a missing field from null, and
// the text "0" from the number: locks and prices hang on that.
import { asText } from '@/core/api/readers';

const DECIMAL = /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i;

/** Null and a blank text are 0. What is missing or spells no number is NaN, which fails every comparison. */
export function toNumber(value: unknown): number {
  if (value === null || typeof value === 'number' || typeof value === 'boolean') return Number(value);
  if (typeof value !== 'string') return Number.NaN;
  const text = value.trim();
  return text === '' || DECIMAL.test(text) ? Number(text) : Number.NaN;
}

export const isOne = (value: unknown): boolean => toNumber(value) === 1;

/** The text "0" is set, the number is not. */
export const isSet = (value: unknown): boolean => Boolean(value);

/** "" where the field is not set. */
export const asSetText = (value: unknown): string => (isSet(value) ? asText(value) : '');

/** A count or a time, kept as it came: some screens shorten it, others show it unchanged. */
type Received = number | string | null | undefined;

export const asReceived = (value: unknown): Received =>
  value === null || typeof value === 'number' || typeof value === 'string' ? value : undefined;

/** A count after one more or one less; a missing one is 0, and none falls below it. */
export const moveCount = (count: Received, by: 1 | -1): number => Math.max(0, (toNumber(count) || 0) + by);
