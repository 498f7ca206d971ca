import type { NumberOrText } from '@/core/api/envelope';
import { type Fields, asNumber, asNumberOrText, asRecord, asText, recordOf } from '@/core/api/readers';

/** Text for every kind of message but a gift, whose record some sources send as an object. */
type MessageContent = string | Fields;

/** A message or notice in one shape, whatever frame it came in and also where this phone sent it. */
export type LegacySocketMessage = {
  type: string;
  /** The text, the address of the picture or clip, or the gift. */
  content: MessageContent;
  /** Length of a voice clip. */
  sec: number;
  /** The service's; "" for none, as with all that follows. */
  id: string;
  time: NumberOrText;
  fromid: string;
  toid: string;
  fromname: string;
  fromhead: string;
  group_id: string;
  /** The record with its sender's frame and badges. */
  appearance: Fields | null;
  /** Category of a notice. */
  lei: string;
  /** Outcome of a "bind_result". */
  ok: boolean;
  /** Sent by the signed-in user. */
  localEcho: boolean;
};

export const readSocketMessage = recordOf<LegacySocketMessage>({
  type: asText,
  content: (value) => asRecord(value) ?? asText(value),
  sec: asNumber,
  id: asText,
  time: asNumberOrText,
  fromid: asText,
  toid: asText,
  fromname: asText,
  fromhead: asText,
  group_id: asText,
  appearance: asRecord,
  lei: asText,
  ok: (value) => value === true,
  localEcho: (value) => value === true,
});

/** An item of a chat timeline, under the names that the service's history gives its rows. */
export type TimelineMessage = {
  /** Tells the rows apart. */
  id?: NumberOrText;
  /** The service's; "" where `id` was made up here. */
  message_id?: NumberOrText;
  type?: string;
  /** Some rows fill only one of the two; a gift may lie in the third. */
  content?: MessageContent;
  data?: MessageContent;
  gift?: MessageContent;
  sec?: NumberOrText;
  fromid?: NumberOrText;
  fromname?: string;
  fromhead?: string;
  create_time?: NumberOrText;
  time?: NumberOrText;
  is_self?: boolean | NumberOrText;
  /** Of an own message; a gift, which is paid for, never has one. */
  status?: 'sending' | 'sent' | 'failed';
};

export const CHAT_MESSAGE_TYPES: ReadonlySet<string | undefined> = new Set([
  'friend',
  'text',
  'liwuuser',
  'mp3',
  'music',
  'image',
  'face',
]);

/** Of a conversation between two users: the customer service writes as "friend". */
export const isPrivateMessage = ({ type }: LegacySocketMessage): boolean =>
  type !== 'friend' && CHAT_MESSAGE_TYPES.has(type);

const PREVIEW_LABELS = new Map([
  ['image', '[图片]'],
  ['face', '[表情]'],
  ['liwuuser', '[礼物]'],
  ['mp3', '[语音]'],
  ['music', '[语音]'],
]);

type Parties = { fromid: NumberOrText; toid: NumberOrText };

const createMessage = (type: string, content: string, sec: number, { fromid, toid }: Parties) =>
  readSocketMessage({ type, content, sec, fromid, toid, localEcho: true });

export const createTextSocketMessage = ({ content, ...parties }: Parties & { content: string }) =>
  createMessage('text', content, 0, parties);

export const createVoiceSocketMessage = ({ url, sec, ...parties }: Parties & { url: string; sec: number }) =>
  createMessage('music', url, sec, parties);

export const createFaceSocketMessage = ({ url, ...parties }: Parties & { url: string }) =>
  createMessage('face', url, 0, parties);

export const createImageSocketMessage = ({ url, ...parties }: Parties & { url: string }) =>
  createMessage('image', url, 0, parties);

export const createGiftSocketMessage = ({ gift, sec, ...parties }: Parties & { gift: object; sec: number }) =>
  createMessage('liwuuser', stringifyGiftForQianduan(gift), sec, parties);

/**
 * JSON with single quotes. Readers turn them all back before they parse, so an apostrophe of the gift
 * itself must travel as its escape.
 */
export const stringifyGiftForQianduan = (gift: object): string =>
  JSON.stringify(gift).replaceAll("'", '\\u0027').replaceAll('"', "'");

export const isSocketMessageFromPeer = ({ fromid }: LegacySocketMessage, peerId?: NumberOrText): boolean =>
  !!peerId && fromid === String(peerId);

export const isSocketMessageForActiveConversation = ({
  message,
  peerId,
  isServiceChat = false,
}: {
  message: LegacySocketMessage;
  peerId?: NumberOrText;
  isServiceChat?: boolean;
}): boolean => (isServiceChat && message.type === 'friend') || isSocketMessageFromPeer(message, peerId);

/** The timeline item of a message that the socket has brought. */
export function normalizeIncomingMessage(message: LegacySocketMessage): TimelineMessage {
  const { id, type, content, sec, time, fromid, fromname, fromhead, localEcho } = message;
  return {
    // Apart from the bare id, which the same message carries in the history.
    id: `socket-${id || time || Date.now()}`,
    message_id: id,
    type: type === 'friend' ? 'text' : type || 'text',
    content: content || PREVIEW_LABELS.get(type) || '',
    sec,
    time,
    fromid,
    fromname,
    fromhead,
    is_self: localEcho,
  };
}

/** One line for a list of conversations. */
export function formatMessageText({ type = '', content, data }: TimelineMessage): string {
  const text = type === 'text' ? content || data : content;
  return PREVIEW_LABELS.get(type) ?? String(text || '');
}

export const isVoiceMessage = ({ type }: TimelineMessage): boolean => type === 'music' || type === 'mp3';

export const getMessageMediaUrl = ({ content, data }: TimelineMessage): string => String(content || data || '').trim();

export function getVoiceSeconds(message: TimelineMessage): number {
  const sec = Number(message.sec);
  return Number.isFinite(sec) && sec > 0 ? Math.round(sec) : 1;
}

export const isSelfMessage = ({ is_self }: TimelineMessage): boolean => is_self === true || String(is_self) === '1';

export function getMessageKey(message: TimelineMessage, index: number): string {
  const identity = message.id ?? message.time ?? message.create_time;
  if (!identity) return `message-${index}`;
  return `${identity}-${isSelfMessage(message) ? 'self' : 'peer'}-${message.type || 'text'}`;
}

export const hasMoreChatHistory = ({ loadedCount, total }: { loadedCount: number; total: number }): boolean =>
  loadedCount < total;
