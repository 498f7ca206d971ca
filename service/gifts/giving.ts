import { Refusal } from '../frame/calls.ts';
import type { Ground } from '../ground.ts';
import type { Person } from '../people/person.ts';
import { type Gift, type GiftBox, type GiftScene, add, findGift, isUnlocked } from './gifts.ts';
import { receiveGift } from './income.ts';

const MOST_AT_ONCE = 9999;

export type GiftSource = 'wallet' | 'bag';

/** Every receiver gets `count` of the gift. */
type Sending = { receivers: Person[]; giftId: number; count: number; source: GiftSource; scene: GiftScene };

/** Paying for a gift and handing it over, in a chat as in a room: all of it happens, or nothing. */
export function createGiving({ clock, wallet, levels }: Ground, giftBox: (person: Person) => GiftBox) {
  function buy(giver: Person, gift: Gift, count: number) {
    if (!isUnlocked(gift)) throw new Refusal('需要对应贵族后才能赠送');
    const value = gift.price * count;
    wallet.spend(giver, value, `赠送礼物：${gift.title} × ${count}`);
    giver.wealth += value;
    levels.grow(giver, '赠送普通礼物', Math.floor(value / 10), 100);
  }

  function unpack(giver: Person, gift: Gift, count: number) {
    const { bag } = giftBox(giver);
    if ((bag.get(gift.id) ?? 0) < count) throw new Refusal('背包中的礼物数量不足');
    add(bag, gift.id, -count);
  }

  return (giver: Person, { receivers, giftId, count, source, scene }: Sending): Gift => {
    const gift = findGift(giftId);
    if (receivers.includes(giver)) throw new Refusal('不能给自己送礼物');
    if (receivers.some(({ blocked }) => blocked.has(giver.id))) throw new Refusal('对方暂不接收你的礼物');
    if (!gift) throw new Refusal('礼物已下架');
    if (count < 1 || count > MOST_AT_ONCE) throw new Refusal('请选择礼物数量');
    (source === 'bag' ? unpack : buy)(giver, gift, count * receivers.length);

    for (const receiver of receivers) {
      receiveGift(giftBox(receiver), { from: giver, gift, count, scene, at: clock.now() });
      receiver.charm += gift.price * count;
    }
    return gift;
  };
}
