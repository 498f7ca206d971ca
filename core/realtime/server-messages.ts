import { type NumberOrText, isObject } from '@/core/api/envelope';
import { asText } from '@/core/api/readers';

import type { SocketEventFrame } from './frames';
import type { LegacySocketMessage } from './messages';

/** The `data` of "chat.message.created" and "group.message.created". */
export type ServerChatMessage = {
  message_id: NumberOrText;
  message_type: 'text' | 'image' | 'voice' | 'face' | 'gift';
  /** The text, the address of the picture or clip, or the gift. */
  content: string | Record<string, unknown>;
  /** Seconds of a voice clip. */
  duration?: NumberOrText;
  from_uid: NumberOrText;
  /** Of a private message. */
  to_uid?: NumberOrText;
  /** Of a group message, under one of the two. */
  group_id?: NumberOrText;
  room_id?: NumberOrText;
  sender?: { uid?: NumberOrText; nickname?: string; avatar?: string };
  receiver?: Record<string, unknown>;
  created_at?: NumberOrText;
  animation_expires_at?: NumberOrText;
};

/** The `data` of "system.notification.created". */
export type ServerNotification = {
  /** "order" for a new order. */
  legacy_type?: string;
  /** Further fields of the message. */
  legacy_payload?: Record<string, unknown>;
  category?: string;
  content?: string;
  created_at?: NumberOrText;
  notification_id?: NumberOrText;
};

const MESSAGE_TYPES = new Map<unknown, string>([
  ['text', 'text'],
  ['image', 'image'],
  ['voice', 'music'],
  ['face', 'face'],
  ['gift', 'liwuuser'],
]);

/** What of it has really come. */
type ChatMessageData = Partial<ServerChatMessage>;

/** What private and group messages have in common. */
function readMessage(message: ChatMessageData, frame: SocketEventFrame) {
  const sender: Record<string, unknown> = isObject(message.sender) ? message.sender : {};
  const content = message.content ?? '';
  const time = message.created_at || frame.server_time;
  return {
    v: 2,
    id: message.message_id,
    message_id: message.message_id,
    message_type: message.message_type,
    data: content,
    content,
    fromname: asText(sender.nickname),
    fromhead: asText(sender.avatar),
    sender,
    time,
    create_time: time,
    sec: Number(message.duration) || 0,
    gift: message.message_type === 'gift' ? content : undefined,
  };
}

function readPrivateMessage(message: ChatMessageData, frame: SocketEventFrame, currentUserId: string) {
  const fromid = asText(message.from_uid);
  return {
    ...readMessage(message, frame),
    type: MESSAGE_TYPES.get(message.message_type) ?? 'text',
    fromid,
    toid: asText(message.to_uid),
    receiver: message.receiver,
    animation_expires_at: message.animation_expires_at,
    localEcho: fromid !== '' && fromid === currentUserId,
  };
}

function readNotification(notice: ServerNotification, frame: SocketEventFrame): LegacySocketMessage {
  const legacyType = asText(notice.legacy_type);
  const content = notice.content || '';
  return {
    ...notice.legacy_payload,
    v: 2,
    type: legacyType === 'order' ? 'order' : 'alltype',
    lei: notice.category || legacyType,
    content,
    data: content,
    time: notice.created_at || frame.server_time,
    notification_id: notice.notification_id,
  };
}

/** The message in a private chat event or a notice; null for any other frame. */
export function normalizeV2Event(frame: SocketEventFrame, currentUserId: string): LegacySocketMessage | null {
  if (!isObject(frame.data)) return null;
  if (frame.type === 'chat.message.created') return readPrivateMessage(frame.data, frame, currentUserId);
  if (frame.type === 'system.notification.created') return readNotification(frame.data, frame);
  return null;
}

/** The message in a group chat event; null for any other frame. */
export function normalizeV2GroupEvent(frame: SocketEventFrame, currentUserId: string): LegacySocketMessage | null {
  if (frame.type !== 'group.message.created' || !isObject(frame.data)) return null;
  const message: ChatMessageData = frame.data;
  const shared = readMessage(message, frame);
  const fromid = asText(message.from_uid ?? shared.sender.uid);
  const isOwn = fromid !== '' && fromid === currentUserId;
  return {
    ...shared,
    // A kind that only groups know keeps its name.
    type: MESSAGE_TYPES.get(message.message_type) ?? (message.message_type || 'text'),
    fromid,
    group_id: asText(message.group_id),
    room_id: asText(message.group_id ?? message.room_id),
    localEcho: isOwn,
    is_self: isOwn,
  };
}

/** A bare message of the older protocol, which may come wrapped in a frame. */
export const normalizeSocketMessagePayload = (frame: LegacySocketMessage): LegacySocketMessage =>
  isObject(frame.data) && frame.data.type ? frame.data : frame;
