import type { NumberOrText } from '@/core/api/envelope';

/** Text for every kind of message but a gift, whose record some sources send as an object. */
type MessageContent = string | Record<string, unknown>;

/** The one shape of a message for every screen, wherever it comes from. */
export type LegacySocketMessage = {
  v?: number;
  type?: string;
  /** The text, the address of the picture or clip, or the gift; some sources fill only one of the two. */
  data?: MessageContent;
  content?: MessageContent;
  /** Length of a voice clip. */
  sec?: NumberOrText;
  fromid?: NumberOrText;
  toid?: NumberOrText;
  fromname?: string;
  fromhead?: string;
  time?: NumberOrText;
  create_time?: NumberOrText;
  id?: NumberOrText;
  message_id?: NumberOrText;
  /** The service's own name of the type. */
  message_type?: string;
  sender?: Record<string, unknown>;
  receiver?: Record<string, unknown>;
  gift?: MessageContent;
  animation_expires_at?: NumberOrText;
  group_id?: string;
  room_id?: string;
  is_self?: boolean | NumberOrText;
  /** Sent by the signed-in user. */
  localEcho?: boolean;
  /** Category of a notice. */
  lei?: string;
  notification_id?: NumberOrText;
  /** Outcome of a "bind_result". */
  ok?: boolean;
};

/** An item of a chat timeline. */
export type TimelineMessage = LegacySocketMessage & {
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

const createMessage = (type: string, data: string, sec: number, { fromid, toid }: Parties) => ({
  data,
  sec,
  type,
  fromid,
  toid,
});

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

export const getSocketMessageSenderId = ({ fromid }: LegacySocketMessage): string => String(fromid ?? '');

export const isSocketMessageFromPeer = (message: LegacySocketMessage, peerId?: NumberOrText): boolean =>
  !!peerId && getSocketMessageSenderId(message) === String(peerId);

export const isSocketMessageForActiveConversation = ({
  message,
  peerId,
  isServiceChat = false,
}: {
  message: LegacySocketMessage;
  peerId?: NumberOrText;
  isServiceChat?: boolean;
}): boolean => (isServiceChat && message.type === 'friend') || isSocketMessageFromPeer(message, peerId);

/** The timeline item of a message that somebody else sent. */
export function normalizeIncomingMessage(message: LegacySocketMessage): TimelineMessage {
  const type = message.type || 'text';
  const item = {
    // Apart from the bare id, which the same message carries in the history.
    id: `socket-${message.message_id || message.time || Date.now()}`,
    is_self: false,
    create_time: message.create_time || '',
    time: message.time,
  };
  if (type === 'friend') return { ...item, type: 'text', content: message.content || '' };
  return {
    ...item,
    type,
    content: message.data || message.content || PREVIEW_LABELS.get(type) || '',
    gift: message.gift,
    sec: Number(message.sec) || 0,
  };
}

/** One line for a list of conversations. */
export function formatMessageText({ type = '', content, data }: LegacySocketMessage): string {
  const text = type === 'text' ? content || data : content;
  return PREVIEW_LABELS.get(type) ?? String(text || '');
}

export const isVoiceMessage = ({ type }: LegacySocketMessage): boolean => type === 'music' || type === 'mp3';

export const getMessageMediaUrl = ({ content, data }: LegacySocketMessage): string =>
  String(content || data || '').trim();

export function getVoiceSeconds(message: LegacySocketMessage): number {
  const sec = Number(message.sec);
  return Number.isFinite(sec) && sec > 0 ? Math.round(sec) : 1;
}

export const isSelfMessage = ({ is_self }: LegacySocketMessage): boolean => is_self === true || String(is_self) === '1';

export function getMessageKey(message: LegacySocketMessage, index: number): string {
  const identity = message.id ?? message.time ?? message.create_time;
  if (!identity) return `message-${index}`;
  return `${identity}-${isSelfMessage(message) ? 'self' : 'peer'}-${message.type || 'text'}`;
}

export const hasMoreChatHistory = ({ loadedCount, total }: { loadedCount: number; total: number }): boolean =>
  loadedCount < total;
