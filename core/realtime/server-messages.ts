import { type Fields, asRecord, asText, recordOf } from '@/core/api/readers';

import type { SocketEventFrame } from './frames';
import { type LegacySocketMessage, readSocketMessage } from './messages';

// The one edge at which frames become messages; no other name of the service's gets past it.

/** The service's kinds of chat messages, and ours. */
const MESSAGE_TYPES = new Map<unknown, string>([
  ['text', 'text'],
  ['image', 'image'],
  ['voice', 'music'],
  ['face', 'face'],
  ['gift', 'liwuuser'],
]);

const timeOf = (data: Fields, frame: SocketEventFrame) => data.created_at || frame.server_time;

/** What private and group messages have in common. */
function readCreated(data: Fields, frame: SocketEventFrame, currentUserId: string): Fields {
  const sender = asRecord(data.sender);
  const fromid = asText(data.from_uid ?? sender?.uid);
  return {
    type: MESSAGE_TYPES.get(data.message_type),
    content: data.content,
    sec: data.duration,
    id: data.message_id,
    time: timeOf(data, frame),
    fromid,
    fromname: sender?.nickname,
    fromhead: sender?.avatar,
    localEcho: fromid !== '' && fromid === currentUserId,
  };
}

/** The message in a private chat event or a notice; null for any other frame. */
export function normalizeV2Event(frame: SocketEventFrame, currentUserId: string): LegacySocketMessage | null {
  const data = asRecord(frame.data);
  if (data && frame.type === 'chat.message.created') {
    const message = readCreated(data, frame, currentUserId);
    return readSocketMessage({ ...message, type: message.type ?? 'text', toid: data.to_uid });
  }
  if (data && frame.type === 'system.notification.created') {
    return readSocketMessage({
      ...asRecord(data.legacy_payload),
      type: data.legacy_type === 'order' ? 'order' : 'alltype',
      lei: data.category || data.legacy_type,
      content: data.content,
      time: timeOf(data, frame),
      localEcho: false,
    });
  }
  return null;
}

/** The message in a group chat event; null for any other frame. */
export function normalizeV2GroupEvent(frame: SocketEventFrame, currentUserId: string): LegacySocketMessage | null {
  const data = asRecord(frame.data);
  if (!data || frame.type !== 'group.message.created') return null;
  const message = readCreated(data, frame, currentUserId);
  // A kind that only groups know keeps its name.
  const type = message.type ?? (asText(data.message_type) || 'text');
  return readSocketMessage({ ...message, type, group_id: data.group_id ?? data.room_id });
}

/** A bare message of the older protocol, which may come wrapped in a frame. */
export function normalizeSocketMessagePayload(frame: Fields): LegacySocketMessage {
  const inner = asRecord(frame.data);
  const message = inner?.type ? inner : frame;
  const { type, content, data, id, message_id, time, create_time } = message;
  return readSocketMessage({
    ...message,
    content: type === 'friend' ? content : data || content,
    id: message_id ?? id,
    time: time || create_time,
    localEcho: false,
  });
}

export const readGroupMemberChange = recordOf({
  group_id: asText,
  target_uid: asText,
  /** "kick", "reject", "dissolve" and others. */
  action: asText,
});
export type GroupMemberChange = ReturnType<typeof readGroupMemberChange>;
