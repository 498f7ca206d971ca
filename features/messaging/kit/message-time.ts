import type { TimelineMessage } from '@/core/realtime/messages';
import { DAY_MS, clockText, dateText, readTime } from '@/core/time';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

/** A phone's engine parses ISO forms only, so the service's own form is taken apart here. */
const LOCAL_TIME = /^(\d{4})[-/](\d\d?)[-/](\d\d?) (\d\d?):(\d\d)(?::(\d\d))?$/;

function parseText(text: string): number {
  const parts = LOCAL_TIME.exec(text)?.map((part) => Number(part ?? 0));
  if (parts) return new Date(parts[1]!, parts[2]! - 1, ...parts.slice(3)).getTime();
  return Date.parse(text) || Date.parse(text.replaceAll('-', '/'));
}

/** From Unix seconds, milliseconds or a date's text; null where there is no time. */
export function parseChatMessageTime(value: unknown): Date | null {
  if (!value) return null;
  const text = String(value).trim();
  if (typeof value === 'number' || (text.length >= 10 && Number.isFinite(Number(text)))) return readTime(text);
  const time = parseText(text);
  return Number.isNaN(time) ? null : new Date(time);
}

const midnightOf = (date: Date) => new Date(date).setHours(0, 0, 0, 0);

export function formatChatMessageTime(value: unknown, now = new Date()): string {
  const date = parseChatMessageTime(value);
  if (!date) return '';

  const age = now.getTime() - date.getTime();
  if (age >= 0) {
    if (age <= 10 * MINUTE) return '刚刚';
    if (age < HOUR) return `${Math.floor(age / MINUTE)}分钟前`;
    if (age < 10 * HOUR) return `${Math.floor(age / HOUR)}小时前`;
  }

  const clock = clockText(date);
  const betweenDays = midnightOf(now) - midnightOf(date);
  if (betweenDays === 0) return clock;
  if (betweenDays === DAY_MS) return `昨天 ${clock}`;
  const day = dateText(date, '-');
  return `${date.getFullYear() === now.getFullYear() ? day.slice(-'MM-DD'.length) : day} ${clock}`;
}

export const getMessageTimeValue = ({ create_time, time }: TimelineMessage) => create_time || time;

/** In milliseconds; NaN, which passes no comparison, for a message without a time. */
export const sentAt = (message: TimelineMessage): number =>
  parseChatMessageTime(getMessageTimeValue(message))?.getTime() ?? Number.NaN;

/** Over the first message, after a pause of five minutes, and over every eighth. */
export function shouldShowMessageTime(messages: TimelineMessage[], index: number): boolean {
  if (index === 0) return true;
  const pause = sentAt(messages[index]!) - sentAt(messages[index - 1]!);
  return !Number.isNaN(pause) && (pause >= 5 * MINUTE || index % 8 === 0);
}
