import { readTime, twoDigits } from '@/core/time';

import { slashedTimeText } from '../kit/personal-texts';

/** "2026/5/3 09:05:07" by the device's own clock. */
export function recordTime(seconds: number, unknown = '时间待确认'): string {
  const date = readTime(seconds);
  return date ? `${slashedTimeText(date)}:${twoDigits(date.getSeconds())}` : unknown;
}
