import type { Person } from '../people/people.ts';
import { toCents } from '../people/wallet.ts';
import { type Gift, type GiftBox, type GiftScene, add } from './gifts.ts';

export type Receipt = { from: Person; gift: Gift; count: number; scene: GiftScene; at: number };

/** One line of somebody's coin log; a deduction is negative. */
export type Earning = {
  kind: 'gift' | 'order' | 'invitation' | 'correction';
  amount: number;
  description: string;
  from?: Person;
  receipt?: Receipt;
  at: number;
};

/** Every change of an income goes through here, so that the log always adds up to it. */
export function bookIncome(box: GiftBox, earning: Earning) {
  const amount = toCents(earning.amount);
  box.income = toCents(box.income + amount);
  box.earnings.push({ ...earning, amount });
}

/** The receiver gets all that the gift is worth. */
export function receiveGift(box: GiftBox, receipt: Receipt) {
  const { from, gift, count, at } = receipt;
  add(box.received, gift.id, count);
  bookIncome(box, { kind: 'gift', amount: gift.price * count, description: '礼物收入', from, receipt, at });
}
