import { toCents } from '../people/wallet.ts';
import { type Earning, type GiftBox, type Receipt, add } from './gifts.ts';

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
