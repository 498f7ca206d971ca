import { type Asked, Refusal, whole } from '../frame/calls.ts';
import { BAG, bagRecords, giftCategories, giftRecord } from '../gifts/gifts.ts';
import type { Calls, World } from '../world.ts';
import { ROOM } from './paths.ts';
import { lineRecord, showRoom } from './records.ts';
import { type Room, addGift, isPresent, memberIds, seatOf } from './rooms.ts';

/** A frame that reaches somebody later than this is no news, and is not played. */
const ANIMATION_SECONDS = 60;

const everyGift = giftCategories.flatMap(({ gifts }) => gifts);

export function roomGiftCalls({ signedIn }: Calls, { clock, live, people, voiceRooms, giftBox, giveGift }: World) {
  signedIn.post('/api/gift/liwulist_chat', (_, me) => [
    { id: 1, key: 'normal', name: '礼物', data: everyGift.filter(({ nobility }) => !nobility).map(giftRecord) },
    { id: 2, key: 'noble', name: '贵族', data: everyGift.filter(({ nobility }) => nobility).map(giftRecord) },
    { id: BAG, key: '背包', name: '背包', data: bagRecords(giftBox(me)) },
  ]);

  signedIn.post(`${ROOM}/gift-totals`, ({ room_id }, me) => {
    const { totals } = voiceRooms.findAsMember(room_id, me);
    return { items: [...totals].map(([{ id }, value]) => ({ uid: id, received_gift_value: value })) };
  });

  /** The owner, there or not, and whoever is on the stage. */
  function readReceivers(room: Room, { receiver_uid, receiver_uids }: Asked) {
    const ids: unknown[] = Array.isArray(receiver_uids) && receiver_uids.length > 0 ? receiver_uids : [receiver_uid];
    return [...new Set(ids.map((id) => people.byId(whole(id))))].map((person) => {
      if (person && (person === room.owner || (seatOf(room, person) && isPresent(room, person)))) return person;
      throw new Refusal('收礼人已不在麦位上');
    });
  }

  signedIn.post('/api/v2/realtime/gift/send', (asked, me) => {
    const room = voiceRooms.findAsMember(asked.room_id, me);
    if (!room.isLive) throw new Refusal('房主暂未开播');
    if (room.muted.has(me)) throw new Refusal('你已被禁言');
    const receivers = readReceivers(room, asked);
    const source = asked.gift_source === 'bag' ? 'bag' : 'wallet';
    const giftId = whole(source === 'bag' ? asked.gift_bag_id : asked.gift_id);
    const count = whole(asked.quantity);
    const gift = giveGift(me, { receivers, giftId, count, source, scene: 'voice_room' });

    const gift_batch_id = `batch-${voiceRooms.nextNumber()}`;
    for (const to of receivers) {
      const line = { id: voiceRooms.nextNumber(), type: 'gift' as const, from: me, to, gift, count, at: clock.now() };
      addGift(room, line);
      live.tell(memberIds(room), 'voice.gift.sent', {
        ...lineRecord(room, line),
        gift_log_id: line.id,
        gift_batch_id,
        sender_uid: me.id,
        receiver_uid: to.id,
        receiver_received_gift_value: room.totals.get(to),
        animation_expires_at: line.at + ANIMATION_SECONDS,
      });
    }
    showRoom(live, room);
    return { gift_batch_id, user_money: me.money };
  });
}
