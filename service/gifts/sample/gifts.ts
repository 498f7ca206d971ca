import { minutesAgo } from '../../frame/times.ts';
import type { Person } from '../../people/person.ts';
import { type Gift, type GiftBox, findGift, giftCategories } from '../gifts.ts';
import { receiveGift } from '../income.ts';

const MOST_AT_ONCE = 3;

/** A few at a time, each from the next giver and a little earlier. */
function receiveEarlier(box: GiftBox, gift: Gift, total: number, givers: Person[]) {
  for (let left = total; left > 0; left -= MOST_AT_ONCE) {
    const turn = box.earnings.length;
    receiveGift(box, {
      from: givers[(turn * 5 + 4) % givers.length]!,
      gift,
      count: Math.min(left, MOST_AT_ONCE),
      scene: turn % 2 ? 'voice_room' : 'chat',
      at: minutesAgo(140 + turn * 2830),
    });
  }
}

export function giveGifts(box: GiftBox, person: Person, index: number, givers: Person[]) {
  const counts = [9 + index * 7, index % 4, (index + 1) % 3, index % 7 === 1 ? 2 : 0];
  counts.forEach((count, position) => receiveEarlier(box, findGift(position + 1)!, count, givers));
  person.charm = box.income;
  if (index < 3) box.bag.set(1, 5).set(2, 1);
}

/** Some of every gift there is: more kinds than a page holds. */
export function showerWithGifts(box: GiftBox, person: Person, givers: Person[]) {
  for (const gift of giftCategories.flatMap(({ gifts }) => gifts)) {
    receiveEarlier(box, gift, Math.ceil(60 / gift.price), givers);
  }
  person.charm = box.income;
}

export function payOut(box: GiftBox) {
  box.withdrawals = [
    { id: 5, amount: 20, way: 2, from: 'app', status: 3, remark: '', at: minutesAgo(180) },
    { id: 4, amount: 50, way: 2, from: 'app', status: 0, remark: '', at: minutesAgo(300) },
    { id: 3, amount: 30, way: 2, from: 'h5', status: 3, remark: '', at: minutesAgo(4000) },
    { id: 2, amount: 100, way: 1, from: 'app', status: 2, remark: '银行卡号与姓名不一致', at: minutesAgo(9000) },
    { id: 1, amount: 80, way: 2, from: 'app', status: 1, remark: '', at: minutesAgo(21_000) },
  ];
}
