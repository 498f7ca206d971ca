import {
  type Fields,
  type Unread,
  asFlag,
  asId,
  asNumber,
  asNumberOrNull,
  asRecord,
  asRecords,
  asText,
  firstText,
  listOf,
  recordOf,
} from '@/core/api/readers';
import { serviceClock } from '@/core/realtime/service-clock';

import { getUserBadges } from './badges';

const person = { uid: asId, nickname: asText, avatar: asText, appearance: asRecord };

export const readRoomPerson = recordOf({ ...person, connection_status: asText });
export type RoomPerson = ReturnType<typeof readRoomPerson>;

const readSeat = recordOf({
  ...person,
  seat_index: asNumber,
  /** "owner", "boss" or "player". */
  seat_type: asText,
  lv: asNumber,
  locked: asFlag,
  mic_enabled: asFlag,
  mic_muted: asFlag,
  mic_forced_muted: asFlag,
  connection_status: asText,
  online: (value) => value === true,
});
export type VoiceRoomSeat = ReturnType<typeof readSeat>;

const readMember = recordOf({
  ...person,
  role: asText,
  platform_role: asText,
  message_muted: asFlag,
  lv: asNumber,
  chaoguan: asNumber,
  vip: asNumber,
  vip_lv: asNumber,
  connection_status: asText,
});
export type VoiceRoomMember = ReturnType<typeof readMember>;

const readQueueEntry = recordOf({ ...person, applied_at: asNumberOrNull });
export type VoiceRoomBossQueueEntry = ReturnType<typeof readQueueEntry>;

/** A seat without a number takes its place in the grid, where the owner's doesn't stand. */
function readSeats(value: unknown): VoiceRoomSeat[] {
  const rows = asRecords(value);
  const grid = rows.filter((row) => row.seat_type !== 'owner');
  return rows.map((row) => readSeat({ ...row, seat_index: row.seat_index ?? grid.indexOf(row) }));
}

const readRoomState = recordOf({
  room_id: asNumber,
  room_code: asId,
  is_open: asFlag,
  title: (value) => asText(value) || '语聊房',
  title_sub: asText,
  hot: asNumber,
  owner_uid: asId,
  image: asText,
  image_bg: asText,
  members: listOf(readMember),
  seats: readSeats,
  boss_queue: listOf(readQueueEntry),
  host_uids: (value) => (Array.isArray(value) ? value.map(asId).filter(Boolean) : []),
});
export type VoiceRoomSnapshot = ReturnType<typeof readRoomState>;

export const DEFAULT_VOICE_ROOM_SNAPSHOT = readRoomState({});

/** A frame of the socket. By its type, its fields stand beside `type` or in `data`. */
export type VoiceRoomEvent = Unread<'type' | 'data' | 'server_time' | 'room_id' | 'target_uid'>;

/** The `data` of a "voice.gift.sent" frame: one gift from one sender to one receiver. */
export type VoiceGiftSentEvent = Unread<
  | 'gift_log_id'
  | 'gift_batch_id'
  | 'gift'
  | 'sender'
  | 'sender_uid'
  | 'receiver'
  | 'receiver_uid'
  | 'receiver_received_gift_value'
  | 'quantity'
  | 'created_at'
  | 'animation_expires_at'
>;

export function readSnapshot(frame: Fields): VoiceRoomSnapshot | null {
  const data = asRecord(frame.data);
  const source = frame.type === 'voice.room.snapshot_changed' ? frame : data?.room_type === 'voice' ? data : null;
  if (!source) return null;
  // Only a room that doesn't say is open: null says closed.
  const is_open = [source.is_open, source.open, true].find((value) => value !== undefined);
  return readRoomState({ ...source, is_open });
}

const HIDDEN_MESSAGE_VISIBILITY_STATUSES = ['recalled', 'moderator_removed', 'audit_removed', 'removed', 'deleted'];
const HIDDEN_MESSAGE_AUDIT_STATUSES = ['blocked', 'failed', 'rejected', 'removed'];

/** Of a frame its `data`; a row of the history is its own, and may call its text `data`. */
export const readRoomMessageData = (value: unknown): Fields => asRecord(asRecord(value)?.data) ?? asRecord(value) ?? {};

export function getRoomMessageKey(value: unknown): string {
  const { message_id, id } = readRoomMessageData(value);
  return asText(message_id ?? id);
}

export function isRoomMessageVisible(value: unknown): boolean {
  const row = readRoomMessageData(value);
  return !(
    HIDDEN_MESSAGE_VISIBILITY_STATUSES.includes(asText(row.visibility_status).toLowerCase()) ||
    HIDDEN_MESSAGE_AUDIT_STATUSES.includes(asText(row.audit_status).toLowerCase()) ||
    [row.is_recalled, row.is_removed, row.is_deleted, row.deleted].some(asFlag) ||
    firstText(row.recalled_at, row.removed_at, row.deleted_at)
  );
}

export type RoomMessage = NonNullable<ReturnType<typeof normalizeRoomMessage>> & { isHistory: boolean };

export function normalizeRoomMessage(value: unknown) {
  const now = serviceClock.now();
  const row = readRoomMessageData(value);
  const sender = asRecord(row.sender);
  const receiver = asRecord(row.receiver);
  const gift = asRecord(row.gift) ?? {};
  const id = getRoomMessageKey(value);
  const content = asText(row.content ?? row.data);
  if (!id && !content && !gift.title && !gift.image) return null;

  const senderId = asId(sender?.uid ?? sender?.id ?? row.fromid);
  const quantity = asNumber(gift.quantity ?? row.quantity);
  return {
    id: id || `${senderId}-${asText(row.time ?? now)}`,
    senderId,
    senderName: asText(sender?.nickname ?? sender?.name ?? row.fromname) || '用户',
    senderAvatar: asText(sender?.avatar ?? row.avatar),
    appearance: asRecord(sender?.appearance ?? row.appearance),
    senderLevel: asNumber(sender?.lv ?? row.lv),
    badges: getUserBadges(sender ?? row),
    recipientName: asText(receiver?.nickname ?? receiver?.name ?? row.toname),
    /** Of an "image" the address of its picture. */
    content,
    /** "text", "image", "gift", "entry" or "system". */
    messageType: asText(row.message_type ?? row.type ?? 'text'),
    giftTitle: asText(gift.title),
    giftImage: asText(gift.image),
    giftQuantity: quantity > 0 ? quantity : 1,
    entryEffectName: asText(asRecord(row.entrance_effect)?.name ?? row.entrance_effect_name),
    /** In seconds or milliseconds, as it came. */
    time: asNumberOrNull(row.created_at ?? row.time) ?? now,
  };
}
