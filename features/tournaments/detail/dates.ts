import { clockText, dateText, readTime } from '@/core/time';

import type { Time } from '../records';

const weekdays = ['周日', '周一', '周二', '周三', '周四', '周五', '周六'];

/** Holds day and hour on one line, so that a range breaks between its ends. */
const NO_BREAK = '\u00a0';

function formatUnixDateTime(value: Time | undefined): string {
  const date = readTime(value);
  return date ? dateText(date) + NO_BREAK + clockText(date) : '';
}

/** A side that isn't known is left out. */
export const formatDateRange = (start: Time | undefined, end: Time | undefined): string =>
  [formatUnixDateTime(start), formatUnixDateTime(end)].filter(Boolean).join(' - ');

const YEAR = 'YYYY.'.length;

export const dayText = (date: Date): string => dateText(date).slice(YEAR);

/** Null where there is no time yet. */
export function formatScheduleDateParts(value: Time | undefined) {
  const date = readTime(value);
  if (!date) return null;
  return {
    dateText: dayText(date),
    weekdayText: weekdays[date.getDay()]!,
    timeText: clockText(date),
  };
}
