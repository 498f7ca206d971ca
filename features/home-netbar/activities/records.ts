import { type Fields, asNumber, asText, recordOf } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { beijingMinuteText, readBeijingMinute } from '@/core/time';

const readFields = recordOf({
  /** 0 until it is saved. */
  id: asNumber,
  title: asText,
  summary: asText,
  description: asText,
  poster_image: asText,
  /** "offline" or "online". */
  activity_type: asText,
  start_at: asNumber,
  end_at: asNumber,
  /** The place, or for an online one the way to take part. */
  location: asText,
  status: asText,
  phase: asText,
});

/** Fields unknown here stay: saving sends the whole record back. */
export const readNetbarActivity = (row: Fields) => ({ ...row, ...readFields(row) });
export type NetbarActivity = ReturnType<typeof readFields>;

export const STATUS_LABELS = new Map([
  ['draft', '草稿'],
  ['published', '已发布'],
  ['hidden', '已下架'],
]);

export const PHASE_LABELS = new Map([
  ['upcoming', '即将开始'],
  ['ongoing', '进行中'],
  ['ended', '已结束'],
]);

/** Unix seconds as "2026-03-08 19:30" in UTC+8; empty where there is no time. */
export function formatTime(seconds: unknown): string {
  const date = new Date(asNumber(seconds) * 1000);
  return date.getTime() > 0 ? beijingMinuteText(date) : '';
}

export function parseTime(text: string): number {
  const trimmed = text.trim();
  if (!/^\d{4}-\d\d-\d\d[ T]\d\d:\d\d$/.test(trimmed)) throw new Refusal('时间请按 YYYY-MM-DD HH:mm 填写');
  const date = readBeijingMinute(trimmed.replace('T', ' '));
  if (!date) throw new Refusal('活动时间无效');
  return date.getTime() / 1000;
}
