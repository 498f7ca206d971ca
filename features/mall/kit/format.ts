import type { NumberOrText } from '@/core/api/envelope';
import { asNumberOrNull } from '@/core/api/readers';
import { minuteText } from '@/core/time';

type Value = NumberOrText | null | undefined;

export const formatMallPrice = (value: Value): string => asNumberOrNull(value)?.toFixed(2) ?? '--';

const FIRST_MILLISECONDS = 1e11;

/** In milliseconds, from seconds, milliseconds or a date text; NaN where there is no time. */
export function readMallTime(value: Value): number {
  if (typeof value === 'number' || /^\d+$/.test(value ?? '')) {
    return Number(value) < FIRST_MILLISECONDS ? Number(value) * 1000 : Number(value);
  }
  // A phone parses ISO forms only.
  return Date.parse((value ?? '').replace(/^(\d{4})[-/](\d\d)[-/](\d\d) (?=\d\d:)/, '$1-$2-$3T'));
}

/** "2026/01/01 08:00" by the device's own clock. */
export function formatMallDate(value: Value): string {
  const date = new Date(readMallTime(value));
  return Number.isNaN(date.getTime()) ? '—' : minuteText(date, '/');
}

export const formatMallTraceTime = (time: number) => (time > 0 ? formatMallDate(time) : '轨迹时间待更新');
