import { randomUUID } from 'node:crypto';

import { Refusal } from '../frame/calls.ts';
import type { Ground } from '../ground.ts';

/** `onPaid` books the money, once. If it throws a `Refusal`, nothing has been paid. */
type Payment = { title: string; yuan: number; onPaid: () => void };

export type Wechat = ReturnType<typeof wechatState>['wechat'];

const randomText = () => randomUUID().replaceAll('-', '');

/** WeChat's side of a payment, played by the service: no money moves anywhere. */
export function wechatState({ clock }: Ground) {
  const payments = new Map<string, Payment & { isPaid: boolean }>();

  /** Returns what the client hands to WeChat's module. */
  function openPayment(payment: Payment) {
    const prepayId = `wx${randomText()}`;
    payments.set(prepayId, { ...payment, isPaid: false });
    return {
      partnerId: '1900000001',
      prepayId,
      nonceStr: randomText(),
      timeStamp: String(clock.now()),
      package: 'Sign=WXPay',
      sign: randomText(),
    };
  }

  function find(prepayId: string) {
    const payment = payments.get(prepayId);
    if (!payment) throw new Refusal('没有这笔支付');
    return payment;
  }

  function pay(prepayId: string) {
    const payment = find(prepayId);
    if (payment.isPaid) return;
    payment.onPaid();
    payment.isPaid = true;
  }

  return { wechat: { openPayment, find, pay } };
}
