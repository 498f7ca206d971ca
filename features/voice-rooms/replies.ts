/*
 * Turns raw service replies about voice rooms into objects with fixed field names and types. A
 * reader opens the reply as a record and passes its fields through the shared value readers, with
 * a default wherever a missing field has a meaning of its own. Most exported types are derived
 * from the readers, so a change to a reader changes its type too. The gift catalog takes the
 * longest path: a category is found, its rows are normalized, and the gifts are then split by
 * nobility level. Nothing here keeps state, so the readers can be called in any order.
 */
import { ApiError } from '@/core/api/api-error';
import type { NumberOrText } from '@/core/api/envelope';
import {
  type Fields,
  asFlag,
  asId,
  asNumber,
  asNumberOrNull,
  asRecord,
  asRecords,
  asText,
  firstText,
  listOf,
  orNull,
  recordOf,
} from '@/core/api/readers';
import { normalizeGiftItem } from '@/core/commerce/gifts';

/**
 * Where asRecord finds no record this gives an empty one, so destructuring a reply can't throw and
 * its fields are simply undefined.
 */
const fieldsOf = (reply: unknown): Fields => asRecord(reply) ?? {};

export type VoiceRoomPage<Row> = { items: Row[]; hasMore: boolean; nextPage: number };

/** A bare list is the page that was asked for, and the last. */
export function readPage<Row>(reply: unknown, asked: number, readRow: (row: Fields) => Row): VoiceRoomPage<Row> {
  const { data, current_page, last_page } = fieldsOf(reply);
  // Without current_page the page asked for counts. Asked for page 2 with last_page 5, this gives
  // hasMore true and nextPage 3. At page 5 hasMore is false but nextPage is still 6, so hasMore
  // has to be checked first.
  const page = asNumberOrNull(current_page) ?? asked;
  return { items: listOf(readRow)(data ?? reply), hasMore: page < asNumber(last_page), nextPage: page + 1 };
}

const looks = { title: asText, title_sub: asText, image: asText };

export const readListItem = recordOf({
  id: asId,
  ...looks,
  owner: recordOf({ nickname: asText, avatar: asText }),
  hot: asNumber,
  online_count: asNumber,
});
export type VoiceRoomListItem = ReturnType<typeof readListItem>;

/**
 * The id asked for stands in only when the reply's own is null or undefined.
 */
export function readDetail(reply: unknown, askedId: NumberOrText) {
  const room = fieldsOf(reply);
  return {
    id: asNumber(room.id ?? askedId),
    title: asText(room.title),
    titleSub: asText(room.title_sub),
    image: asText(room.image),
    imageBg: asText(room.image_bg),
    type: asText(room.type),
    status: asNumber(room.status),
    open: asFlag(room.open),
    hot: asNumber(room.hot),
    /** Left whole: the room reads it like everybody else in it. */
    owner: asRecord(room.owner),
  };
}
export type VoiceRoomDetail = ReturnType<typeof readDetail>;

/**
 * The defaults replace only null and undefined; an empty text goes on to asText as it is.
 */
export function readStartStatus(reply: unknown) {
  const { state, pending_type, room_id } = fieldsOf(reply);
  return {
    state: asText(state ?? 'none'),
    /** What is under review: the room itself ("create") or a change of it ("profile"). */
    pendingType: asText(pending_type ?? 'create'),
    roomId: asNumber(room_id),
  };
}
export type VoiceRoomStartStatus = ReturnType<typeof readStartStatus>;

/**
 * A reply without a state means "approved" here, but "pending" in readCreation and "none" in
 * readStartStatus, so the three defaults can't be merged.
 */
export function readStart(reply: unknown, askedId?: NumberOrText) {
  const { state, room_id, open } = fieldsOf(reply);
  return { state: asText(state ?? 'approved'), roomId: asNumber(room_id ?? askedId), open: asFlag(open) };
}

const readOwnRoom = recordOf({
  id: asNumber,
  ...looks,
  /** Stands for the cover in a revision that keeps it. */
  image_key: asText,
  open: asFlag,
  /** 1 once the room has passed its review. */
  status: asNumber,
  can_edit: (value) => Boolean(value),
});
export type OwnVoiceRoom = ReturnType<typeof readOwnRoom>;

const readRevision = orNull(recordOf({ ...looks, status: asText, reject_reason: asText }));

/**
 * Without a state the room itself decides: a reply with a room record reads as "approved", one
 * without as "none".
 */
export function readManagement(reply: unknown) {
  const { room, state, pending_revision, latest_revision } = fieldsOf(reply);
  return {
    room: orNull(readOwnRoom)(room),
    state: asText(state ?? (asRecord(room) ? 'approved' : 'none')),
    pendingRevision: readRevision(pending_revision),
    latestRevision: readRevision(latest_revision),
  };
}
export type VoiceRoomManagement = ReturnType<typeof readManagement>;

export function readRevisionResult(reply: unknown, askedId: NumberOrText) {
  const { revision_id, room_id, status } = fieldsOf(reply);
  return {
    revisionId: asNumber(revision_id),
    roomId: asNumber(room_id ?? askedId),
    status: asText(status ?? 'pending'),
  };
}

const readOption = recordOf({ id: asText, title: asText, image: asText });
/** A type of room, or a background. */
export type VoiceRoomOption = ReturnType<typeof readOption>;

export function readCreateOptions(reply: unknown) {
  const { room_types, backgrounds } = fieldsOf(reply);
  return { roomTypes: listOf(readOption)(room_types), backgrounds: listOf(readOption)(backgrounds) };
}
export type VoiceRoomCreateOptions = ReturnType<typeof readCreateOptions>;

export function readCreation(reply: unknown) {
  const { state, room_id } = fieldsOf(reply);
  return { state: asText(state ?? 'pending'), roomId: asNumber(room_id) };
}

/** What each person has received in a room, in diamonds, by uid. */
export type VoiceRoomGiftTotals = Record<string, number>;

/**
 * A row {uid: 2, received_gift_value: '150'} becomes {'2': 150}. A missing value counts as 0, but
 * a row without a uid, or with an unreadable or negative value, is dropped. If a uid comes twice,
 * the later row wins.
 */
export function readGiftTotals(reply: unknown): VoiceRoomGiftTotals {
  const totals = asRecords(fieldsOf(reply).items).flatMap((row): [string, number][] => {
    const uid = firstText(row.uid);
    const value = asNumberOrNull(row.received_gift_value ?? 0);
    return uid && value !== null && value >= 0 ? [[uid, value]] : [];
  });
  return Object.fromEntries(totals);
}

export function readCredentials(reply: unknown, askedId: NumberOrText) {
  const { sdk_app_id, user_id, user_sig, room_id, expires_at } = fieldsOf(reply);
  const [sdkAppId, roomId] = [asNumber(sdk_app_id), asNumber(room_id)];
  const [userId, userSig] = [firstText(user_id), firstText(user_sig)];
  // Incomplete credentials throw instead of getting defaults. A missing room_id isn't filled from
  // the id asked for, so credentials for another room, or for none named, can't pass. Number()
  // lets an askedId of '5' match room 5.
  if (!sdkAppId || !userId || !userSig || roomId !== Number(askedId)) throw new ApiError('语音凭证格式错误');
  return { sdkAppId, userId, userSig, roomId, expiresAt: asNumber(expires_at) };
}
export type VoiceRoomRtcCredentials = ReturnType<typeof readCredentials>;

/** Bought with diamonds, or taken from the user's bag. */
export const VOICE_ROOM_GIFT_SOURCE = { wallet: 'wallet', bag: 'bag' } as const;
export type VoiceRoomGiftSource = keyof typeof VOICE_ROOM_GIFT_SOURCE;

/** Null for a gift that can't be asked for. */
function normalizeVoiceRoomGiftItem(row: Fields, source: VoiceRoomGiftSource) {
  const id = firstText(row.id);
  if (!id) return null;
  const { nobilityMinLevel, nobilityName, unlocked, canSend } = normalizeGiftItem(row);
  return {
    id,
    title: asText(row.title),
    image: asText(row.image),
    /** The address of the animation. */
    svga: asText(row.svga),
    /** The price in diamonds. */
    money: asNumber(row.money),
    /** How many are in the bag. */
    num: asNumber(row.num),
    categoryKey: firstText(row.category_key),
    categoryType: firstText(row.category_type),
    nobilityMinLevel,
    nobilityName,
    unlocked,
    canSend,
    source,
  };
}
export type VoiceRoomGift = NonNullable<ReturnType<typeof normalizeVoiceRoomGiftItem>>;

/**
 * The key is tried on all categories before any name, so a matching key wins even when a matching
 * name stands earlier in the list. The last attempt applies to "normal" alone.
 */
function readVoiceRoomGiftCategory(categories: Fields[], wanted: string, source: VoiceRoomGiftSource) {
  const category =
    categories.find(({ key }) => key === wanted) ??
    categories.find(({ name }) => name === wanted) ??
    categories.find(({ name }) => wanted === 'normal' && name === '礼物');
  // A row without an id is normalized to null, which becomes an empty list here and so vanishes
  // from the result.
  return asRecords(category?.data).flatMap((row) => normalizeVoiceRoomGiftItem(row, source) ?? []);
}

const readVoiceRoomNobleGiftCategory = (categories: Fields[]) =>
  readVoiceRoomGiftCategory(categories, 'noble', 'wallet');

export function readGiftCatalog(reply: unknown) {
  const categories = asRecords(reply);
  const normal = readVoiceRoomGiftCategory(categories, 'normal', 'wallet');
  const noble = readVoiceRoomNobleGiftCategory(categories);
  // Normal gifts with a nobility level above 0 never stand in gifts. They fill nobleGifts only
  // when the noble category yields nothing; otherwise that category alone decides. Bag gifts need
  // at least one left.
  return {
    gifts: normal.filter((gift) => gift.nobilityMinLevel <= 0),
    nobleGifts: noble.length ? noble : normal.filter((gift) => gift.nobilityMinLevel > 0),
    bagGifts: readVoiceRoomGiftCategory(categories, '背包', 'bag').filter((gift) => gift.num > 0),
  };
}
export type VoiceRoomGiftCatalog = ReturnType<typeof readGiftCatalog>;

/** `user_money` is the sender's balance afterwards; null where the service doesn't say. */
export const readGiftReceipt = recordOf({ user_money: asNumberOrNull });
