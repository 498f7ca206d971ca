import { readText } from '@/core/api/envelope';
import { asText } from '@/core/api/readers';
import { minuteTextWithoutYear } from '@/core/time';

import { asSetText, toNumber } from './readings';

const FIRST_MILLISECONDS = 9_999_999_999;

/** Of the character references only "&nbsp;" is the service's: the others stand there as somebody typed them. */
export const htmlToText = (value: unknown): string =>
  asSetText(value)
    .replace(/<br\s*\/?>|<\/p>/gi, '\n')
    .replace(/<[^>]+>/g, '')
    .replace(/&nbsp;/g, ' ')
    .trim();

/** From 10,000 on in tens of thousands: "1.3w". */
export function formatSquareCount(value: unknown): string {
  const count = toNumber(value);
  if (!Number.isFinite(count)) return asText(value);
  return count < 10_000 ? String(count) : `${(count / 10_000).toFixed(1).replace(/\.0$/, '')}w`;
}

/** "03-08 19:30" by the device's clock, from seconds or milliseconds. A time that came as words stays as it is. */
export function formatSquareDate(value: unknown): string {
  const time = toNumber(value);
  if (time === 0) return '';
  const date = new Date(time < FIRST_MILLISECONDS ? time * 1000 : time);
  if (Number.isNaN(date.getTime())) return asText(value);
  return minuteTextWithoutYear(date, '-');
}

/** The address of a picture; "" for none. */
export const readImageSource = readText;
