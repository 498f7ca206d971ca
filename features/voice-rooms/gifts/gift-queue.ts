/*
 * Reads loose gift messages into uniform items and lines them up behind the one that plays. A
 * frame must first pass the checks on key, picture and expiry; then it joins its batch, adds to a
 * matching banner or goes to the end of the line. Items are changed in place and may be held by
 * `batches` as well as by `waiting` or `current`, so a change to the current one shows only after
 * `draw`.
 */
import { asNumber, asRecord, asText, firstText } from '@/core/api/readers';
import { serviceClock } from '@/core/realtime/service-clock';
import { createStore } from '@/core/store';

import { type VoiceGiftSentEvent, readRoomMessageData } from '../records';
import { VOICE_ROOM_GIFT_DISPLAY_MODES as MODES, resolveAssetUrl } from '../room/rules';

const VOICE_ROOM_GIFT_BANNER_MERGE_MS = 2000;
/**
 * Counts the waiting items only, as the one on show is held apart. When a seventh comes to wait,
 * the oldest of them is dropped.
 */
const VOICE_ROOM_GIFT_QUEUE_LIMIT = 6;

/**
 * What the made-up key comes to when all four of its parts are empty.
 */
const NO_KEY = ':::';

type GiftAnimationItem = ReturnType<typeof readAnimation>;

function readAnimation(data: VoiceGiftSentEvent, queuedAt: number) {
  const [gift, sender, receiver] = [data.gift, data.sender, data.receiver].map(asRecord);
  const madeUpKey = [data.sender_uid, data.receiver_uid, data.created_at, gift?.id].map(asText).join(':');
  const svga = resolveAssetUrl(gift?.svga);
  const recipientName = asText(receiver?.nickname ?? receiver?.name);
  const quantity = asNumber(data.quantity ?? gift?.quantity);
  return {
    animationKey: firstText(data.gift_log_id ?? madeUpKey),
    giftBatchId: firstText(data.gift_batch_id),
    svga,
    image: resolveAssetUrl(gift?.image),
    displayMode: svga ? MODES.svga : MODES.banner,
    senderName: asText(sender?.nickname ?? sender?.name) || '用户',
    senderAvatar: resolveAssetUrl(sender?.avatar),
    recipientName,
    recipientNames: recipientName ? [recipientName] : [],
    giftTitle: asText(gift?.title) || '礼物',
    quantity: quantity > 0 ? quantity : 1,
    queuedAt,
  };
}

/**
 * The earlier item keeps its `queuedAt`, so the time does not start again with each addition.
 * Equal frames at 0, 1500 and 2500 ms give ×2 and then a new ×1, since 2500 is over 2000.
 */
const continues = (earlier: GiftAnimationItem, item: GiftAnimationItem) =>
  earlier.displayMode === MODES.banner &&
  item.displayMode === MODES.banner &&
  earlier.senderName === item.senderName &&
  earlier.recipientName === item.recipientName &&
  earlier.giftTitle === item.giftTitle &&
  item.queuedAt - earlier.queuedAt <= VOICE_ROOM_GIFT_BANNER_MERGE_MS;

/** Turns a room's gift frames into animations, one at a time: a batch plays once, and quick repeats add up. */
export function createGiftQueue() {
  // A key stays after its item has played or been dropped, so a repeated frame stays silent until
  // `clear`.
  const takenKeys = new Set<string>();
  const batches = new Map<string, GiftAnimationItem>();
  let waiting: GiftAnimationItem[] = [];
  let current: GiftAnimationItem | undefined;
  /** A copy of the current item, which goes on changing while it plays. */
  const shown = createStore<GiftAnimationItem | null>(null);

  const draw = () => shown.set(current ? { ...current } : null);

  function showNextGiftAnimation() {
    current = waiting.shift();
    draw();
  }

  // Only names are gathered, and the quantity stays that of the first frame. Names A, B and A
  // again give A、B.
  function joinBatch(first: GiftAnimationItem, { recipientNames }: GiftAnimationItem) {
    first.recipientNames = [...new Set([...first.recipientNames, ...recipientNames])];
    first.recipientName = first.recipientNames.join('、');
    if (first === current) draw();
  }

  function enqueueGiftAnimation(value: unknown) {
    const data: VoiceGiftSentEvent = readRoomMessageData(value);
    const item = readAnimation(data, serviceClock.now());
    const { animationKey: key, giftBatchId } = item;
    if (!key || key === NO_KEY || !(item.svga || item.image) || takenKeys.has(key)) return;
    const expiresAt = asNumber(data.animation_expires_at);
    if (expiresAt > 0 && item.queuedAt / 1000 > expiresAt) return;
    // Taken only after the check on expiry, so an expired frame leaves its key free for a later
    // one.
    takenKeys.add(key);

    const firstOfBatch = batches.get(giftBatchId);
    if (firstOfBatch) return joinBatch(firstOfBatch, item);
    if (giftBatchId) batches.set(giftBatchId, item);

    // Besides the current item only the last in line is tried, so an addition never jumps over
    // another gift that waits between.
    const earlier = [current, waiting.at(-1)].find((other) => other && continues(other, item));
    if (earlier) earlier.quantity += item.quantity;
    else waiting = [...waiting, item].slice(-VOICE_ROOM_GIFT_QUEUE_LIMIT);

    if (!current) showNextGiftAnimation();
    else if (earlier === current) draw();
  }

  return {
    shown,
    enqueueGiftAnimation,
    /** The overlay's `onFinish`: always the same function, since another would start its display again. */
    finishGiftAnimation: showNextGiftAnimation,

    clear: () => {
      // Emptied before the call below, which then finds no next item and publishes null.
      waiting = [];
      takenKeys.clear();
      batches.clear();
      showNextGiftAnimation();
    },
  };
}
