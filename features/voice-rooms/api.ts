/*
 * Sends the voice room requests and turns most replies into checked values. Each function renames
 * its options to the service's field names, posts them through accountPost with a message for
 * failure, and hands the reply to a reader; sending, recalling and removing a message give the
 * reply back as it came. Some readers also get the room or page that was asked for, to fall back
 * on or compare with. Sending a gift is the one call that checks its input here, before any
 * request.
 */
import { accountPost } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import type { NumberOrText } from '@/core/api/envelope';
import { firstText } from '@/core/api/readers';

import {
  VOICE_ROOM_GIFT_SOURCE,
  type VoiceRoomGiftSource,
  readCreateOptions,
  readCreation,
  readCredentials,
  readDetail,
  readGiftCatalog,
  readGiftReceipt,
  readGiftTotals,
  readListItem,
  readManagement,
  readPage,
  readRevisionResult,
  readStart,
  readStartStatus,
} from './replies';

/**
 * The list of rooms, the gift catalogue and gift sending have paths of their own and call
 * accountPost directly.
 */
const VOICE_ROOM_API_PREFIX = '/api/v2/realtime/room';

/** Without a token the stored session's is sent. */
type Signed = { token?: string | null };
type InRoom = Signed & { roomId: NumberOrText };
type Paging = { page?: number; limit?: number };
type Looks = { title: string; titleSub: string; image: string };

/**
 * The reply is typed as unknown, so its fields cannot be used before a reader has gone through
 * them.
 */
const post = (ending: string, body: object, failed: string, token: Signed['token']): Promise<unknown> =>
  accountPost(VOICE_ROOM_API_PREFIX + ending, body, failed, { token });

/** The live rooms of one type, which is named by its title; "" asks for all. */
export async function getVoiceRoomList(options: Signed & Paging & { roomType?: string } = {}) {
  const { page = 1, roomType = '', limit = 10, token } = options;
  const body = { page, xiaolei: roomType, limit };
  const reply = await accountPost('/api/v2/realtime/rooms', body, '普通语聊房列表加载失败', { token });
  return readPage(reply, page, readListItem);
}

export const getVoiceRoomDetail = async ({ roomId, token }: InRoom) =>
  readDetail(await post('/detail', { room_id: roomId }, '语聊房详情加载失败', token), roomId);

export const getVoiceRoomStartStatus = async ({ token }: Signed = {}) =>
  readStartStatus(await post('/start-status', {}, '开播状态读取失败', token));

/**
 * An empty body is sent when there is no roomId, and 0 or '' count as none. The same roomId serves
 * the reader when the reply names no room.
 */
export const startVoiceRoom = async ({ roomId, token }: Partial<InRoom> = {}) =>
  readStart(await post('/start', roomId ? { room_id: roomId } : {}, '语聊房开播失败', token), roomId);

export const getVoiceRoomManage = async ({ token }: Signed = {}) =>
  readManagement(await post('/manage', {}, '我的语聊房读取失败', token));

export async function submitVoiceRoomRevision({ roomId, title, titleSub, image, token }: InRoom & Looks) {
  const body = { room_id: roomId, title, title_sub: titleSub, image };
  return readRevisionResult(await post('/submit-revision', body, '语聊房资料提交失败', token), roomId);
}

export const getVoiceRoomCreateOptions = async ({ token }: Signed = {}) =>
  readCreateOptions(await post('/create-options', {}, '创建选项加载失败', token));

type Application = Signed & Looks & { roomTypeId: NumberOrText; backgroundId: NumberOrText };

export async function createVoiceRoom({ roomTypeId, backgroundId, title, titleSub, image, token }: Application) {
  const body = { room_type_id: roomTypeId, background_id: backgroundId, title, title_sub: titleSub, image };
  return readCreation(await post('/create', body, '房间申请失败', token));
}

type Line = InRoom & { messageType?: string; content?: string; duration?: number; vodUrl?: string };

/**
 * All the fields go out with every message: a plain text line carries duration 0 and an empty
 * vod_url.
 */
export function sendVoiceRoomMessage(line: Line) {
  const { roomId, messageType = 'text', content = '', duration = 0, vodUrl = '', token } = line;
  const body = { room_id: roomId, message_type: messageType, content, duration, vod_url: vodUrl };
  return post('/messages', body, '房间消息发送失败', token);
}

/** The rows stay as they came: the room reads them like the lines that arrive by its socket. */
export async function getVoiceRoomHistory({ roomId, page = 1, limit = 10, token }: InRoom & Paging) {
  const reply = await post('/history', { room_id: roomId, page, limit }, '房间消息加载失败', token);
  return readPage(reply, page, (row) => row);
}

type OfLine = Signed & { messageId: NumberOrText };

export const recallVoiceRoomMessage = ({ messageId, token }: OfLine) =>
  post('/messages/recall', { message_id: messageId }, '房间消息撤回失败', token);

export const removeVoiceRoomMessage = ({ messageId, reason = '', token }: OfLine & { reason?: string }) =>
  post('/messages/remove', { message_id: messageId, reason }, '房间消息移除失败', token);

export const getVoiceRoomGiftTotals = async ({ roomId, token }: InRoom) =>
  readGiftTotals(await post('/gift-totals', { room_id: roomId }, '房间收礼累计加载失败', token));

/**
 * The reader gets the roomId to compare: credentials that name another room are refused with an
 * error.
 */
export const getVoiceRoomTrtcToken = async ({ roomId, token }: InRoom) =>
  readCredentials(await post('/trtc-token', { room_id: roomId }, '语音凭证加载失败', token), roomId);

export const getVoiceRoomGiftCatalog = async ({ token }: Signed = {}) =>
  readGiftCatalog(await accountPost('/api/gift/liwulist_chat', { user_id: 0 }, '房间礼物列表加载失败', { token }));

/**
 * Which gift id is needed depends on giftSource: giftId for the wallet, which is the default,
 * giftBagId for the bag. The type leaves them and the receivers optional, so the two functions
 * below enforce what must be there.
 */
export type VoiceRoomGiftSendRequest = InRoom & {
  giftSource?: VoiceRoomGiftSource;
  giftId?: NumberOrText;
  giftBagId?: NumberOrText;
  receiverUid?: NumberOrText;
  receiverUids?: readonly NumberOrText[];
  quantity?: number;
};

function receiverFields({ receiverUid, receiverUids = [] }: VoiceRoomGiftSendRequest) {
  // Each id becomes trimmed text before the Set compares them, so 7 and ' 7 ' are one receiver,
  // and blank ids fall out. The list comes first: ['9', '7'] with receiverUid 7 stays 9, 7.
  const uids = [...new Set([...receiverUids, receiverUid].map((uid) => firstText(uid)).filter(Boolean))];
  if (!uids.length) throw new ApiError('收礼人信息缺失');
  // One receiver goes out as receiver_uid, several as receiver_uids, never both.
  return uids.length === 1 ? { receiver_uid: uids[0] } : { receiver_uids: uids };
}

/**
 * Only the bag is named in the body; a wallet gift goes out without gift_source. With the wallet a
 * giftBagId is ignored and cannot take the place of a missing giftId.
 */
function giftFields({ giftSource = VOICE_ROOM_GIFT_SOURCE.wallet, giftId, giftBagId }: VoiceRoomGiftSendRequest) {
  switch (giftSource) {
    case VOICE_ROOM_GIFT_SOURCE.wallet:
      if (!giftId) throw new ApiError('礼物信息缺失');
      return { gift_id: giftId };
    case VOICE_ROOM_GIFT_SOURCE.bag:
      if (!giftBagId) throw new ApiError('背包礼物信息缺失');
      return { gift_source: giftSource, gift_bag_id: giftBagId };
    // The type does not bind values that arrive at run time, so an unknown source stops here
    // instead of going out without a gift.
    default:
      throw new ApiError('礼物来源不正确');
  }
}

/** The service takes no request id here: a send that got no answer may have been charged, and is never repeated. */
export async function sendVoiceRoomGift(sending: VoiceRoomGiftSendRequest) {
  const { roomId, quantity = 1, token } = sending;
  // Both checks run before accountPost, so bad input ends in a rejected promise and no request.
  // Receivers come first, which decides the message when both are wrong.
  const receivers = receiverFields(sending);
  const body = { scene: 'voice_room', room_id: roomId, quantity, ...giftFields(sending), ...receivers };
  return readGiftReceipt(await accountPost('/api/v2/realtime/gift/send', body, '房间礼物发送失败', { token }));
}
