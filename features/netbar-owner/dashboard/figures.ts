import { serviceClock } from '@/core/realtime/service-clock';
import { DAY_MS, beijingDateText } from '@/core/time';

export const beijingDate = (ms = serviceClock.now()) => beijingDateText(new Date(ms));

/** The day before or after, but none later than today. */
export function moveDate(date: string, step: -1 | 1): string {
  const next = beijingDate(Date.parse(`${date}T00:00:00+08:00`) + step * DAY_MS);
  return next <= beijingDate() ? next : date;
}

export function metricText(value: number, key: string): string {
  if (!Number.isFinite(value)) return '—';
  return key.includes('amount') ? value.toFixed(2) : String(value);
}

export function changeText(percent: unknown): string {
  if (typeof percent !== 'number' || !Number.isFinite(percent)) return '较昨日 —';
  return `较昨日 ${percent > 0 ? '+' : ''}${percent.toFixed(1)}%`;
}

export const PLOT_HEIGHT = 92;
const PEAK_HEIGHT = 82;

/** A line through the values, as bars that are turned about their centres. A peak below 1 is drawn against 1. */
export function lineThrough(values: number[], width: number) {
  const scale = Math.max(1, ...values);
  const points = values.map((value, index) => ({
    x: (index * width) / (values.length - 1),
    y: PLOT_HEIGHT - (value / scale) * PEAK_HEIGHT,
  }));
  return points.slice(1).map((to, index) => {
    const from = points[index]!;
    const length = Math.hypot(to.x - from.x, to.y - from.y);
    const degrees = (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI;
    return { left: (from.x + to.x - length) / 2, top: (from.y + to.y) / 2, width: length, degrees };
  });
}
