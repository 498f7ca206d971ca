import { minutesAgo } from '../frame/times.ts';
import type { Person } from '../people/people.ts';
import { type GiftBox, add, findGift, giftCategories } from './gifts.ts';

export function giveGifts(box: GiftBox, person: Person, index: number) {
  const counts = [9 + index * 7, index % 4, (index + 1) % 3, index % 7 === 1 ? 2 : 0];
  counts.forEach((count, position) => {
    if (!count) return;
    const gift = findGift(position + 1)!;
    box.received.set(gift.id, count);
    box.income += gift.price * count;
  });
  person.charm = box.income;
  if (index < 3) box.bag.set(1, 5).set(2, 1);
}

/** Some of every gift there is: more kinds than a page holds. */
export function showerWithGifts(box: GiftBox, person: Person) {
  for (const { id, price } of giftCategories.flatMap(({ gifts }) => gifts)) {
    const count = Math.ceil(60 / price);
    add(box.received, id, count);
    box.income += price * count;
  }
  person.charm = box.income;
}

export function payOut(box: GiftBox) {
  box.withdrawals = [
    { id: 4, amount: 50, way: 2, from: 'app', status: 0, remark: '', at: minutesAgo(300) },
    { id: 3, amount: 30, way: 2, from: 'h5', status: 3, remark: '', at: minutesAgo(4000) },
    { id: 2, amount: 100, way: 1, from: 'app', status: 2, remark: '银行卡号与姓名不一致', at: minutesAgo(9000) },
    { id: 1, amount: 80, way: 2, from: 'app', status: 1, remark: '', at: minutesAgo(21_000) },
  ];
}
