import { asRecord } from '@/core/api/readers';

import type { SocketEventFrame } from './frames';
import { CHAT_MESSAGE_TYPES, type LegacySocketMessage } from './messages';
import {
  type GroupMemberChange,
  normalizeV2Event,
  normalizeV2GroupEvent,
  readGroupMemberChange,
} from './server-messages';

/** Every event that screens can listen to, with its value. */
export type SocketEvents = {
  /** Every message and notice, and the echo of each one sent from this phone. */
  listMessage: LegacySocketMessage;
  talkMessage: LegacySocketMessage;
  conversationMessage: LegacySocketMessage;
  /** A comment, a like, a system notice or a new follower. */
  preferredMsg: LegacySocketMessage;
  bindFail: LegacySocketMessage;
  groupMessage: LegacySocketMessage;
  groupMemberChanged: GroupMemberChange;
  /** Whatever no other event stands for: the voice rooms' frames. */
  realtimeEvent: SocketEventFrame;
  sessionConnected: SocketEventFrame;
  sessionRevoked: SocketEventFrame;
  /** No connection until the next login: a log-out, a login, a revoked session or a refused token. */
  accountBlocked: undefined;
  commandError: SocketEventFrame;
  socketOpen: undefined;
  socketClose: undefined;
  socketError: unknown;
};

type Emit = <Name extends keyof SocketEvents>(name: Name, value: SocketEvents[Name]) => void;

const PREFERRED_NOTICES: ReadonlySet<string> = new Set(['ping', 'zan', 'xitong', 'guanzhu']);

export function emitLegacyMessage(emit: Emit, message: LegacySocketMessage) {
  const { type, lei, ok } = message;
  emit('listMessage', message);
  emit('talkMessage', message);
  if (CHAT_MESSAGE_TYPES.has(type)) emit('conversationMessage', message);
  if (type === 'alltype' && PREFERRED_NOTICES.has(lei)) emit('preferredMsg', message);
  if (type === 'bind_result' && !ok) emit('bindFail', message);
}

/** Tells the screens of every event that is not about the connection itself. */
export function emitEvent(emit: Emit, frame: SocketEventFrame, currentUserId: string) {
  const { type, data } = frame;
  if (type === 'group.member.changed' && asRecord(data)) return emit('groupMemberChanged', readGroupMemberChange(data));

  const groupMessage = normalizeV2GroupEvent(frame, currentUserId);
  if (groupMessage) return emit('groupMessage', groupMessage);

  const message = normalizeV2Event(frame, currentUserId);
  if (message) return emitLegacyMessage(emit, message);

  emit('realtimeEvent', frame);
}
