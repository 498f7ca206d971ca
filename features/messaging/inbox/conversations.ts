import { type Fields, asNumberOrNull, asRecord, asText, firstText } from '@/core/api/readers';
import type { LegacySocketMessage } from '@/core/realtime/messages';
import { getConversationPeerId, getGroupId } from '@/core/realtime/unread';
import { clockText, dateText, readTime } from '@/core/time';

import { firstPicture } from '../kit/first-picture';

/** What a row of either list shows. */
export type Conversation = {
  /** Of the peer or the group; empty where the service named none. */
  id: string;
  name: string;
  avatar: string;
  preview: string;
  /** As the service sent it. */
  time: string;
};

export type GroupConversation = Conversation;

export type PrivateConversation = Conversation & {
  avatarFrame?: unknown;
  /** The record that holds the peer's frame and badges. */
  user: Fields;
};

const PREVIEWS = new Map([
  ['face', '表情'],
  ['image', '图片'],
  ['gift', '礼物'],
  ['liwuuser', '礼物'],
  ['voice', '语音'],
  ['mp3', '语音'],
  ['music', '语音'],
]);

const previewOf = (type: unknown, content: unknown) => PREVIEWS.get(asText(type)) ?? asText(content);
const getPrivatePreview = (row: Fields) => previewOf(row.type, row.content);
const getGroupPreview = (last: Fields) => previewOf(last.message_type || last.type, last.content) || '暂无消息';

export const readPrivateConversation = (row: Fields): PrivateConversation => ({
  id: getConversationPeerId(row),
  name: asText(row.username),
  avatar: firstText(row.head_url),
  avatarFrame: row.avatar_frame || row.avatarFrame,
  user: asRecord(row.user) ?? asRecord(row.peer) ?? row,
  preview: getPrivatePreview(row),
  time: asText(row.time),
});

export function readGroupConversation(row: Fields): GroupConversation {
  const last = asRecord(row.last_message) ?? {};
  const id = getGroupId(row);
  return {
    id,
    name: firstText(row.title, row.name, `群聊 ${id}`),
    avatar: firstPicture(row.image),
    preview: getGroupPreview(last),
    time: asText(last.created_at),
  };
}

/** A known sender's row keeps its place until the next load; an unknown sender goes first. */
export function upsertIncomingPrivateConversation(
  rows: PrivateConversation[],
  message: LegacySocketMessage,
): PrivateConversation[] {
  const { appearance } = message;
  const news = readPrivateConversation({
    toid: message.fromid,
    username: message.fromname,
    head_url: message.fromhead,
    type: message.type,
    content: message.content,
    time: message.time || Math.floor(Date.now() / 1000),
    appearance,
  });
  const { id, preview, time } = news;
  if (!rows.some((row) => row.id === id)) return [news, ...rows];
  return rows.map((row) =>
    row.id === id ? { ...row, preview, time, user: appearance ? { ...row.user, appearance } : row.user } : row,
  );
}

const FIRST_MILLISECONDS = 9_999_999_999;

export function formatChatTime(value: string, now: Date): string {
  if (asNumberOrNull(value) === null) return value;
  const date = readTime(value, FIRST_MILLISECONDS);
  if (!date) return '';
  const yesterday = new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1);
  if (dateText(date) === dateText(now)) return clockText(date);
  return dateText(date) === dateText(yesterday) ? '昨天' : `${date.getMonth() + 1}-${date.getDate()}`;
}
