/*
 * Decides whether an order can be returned and moves its return along. A buyer's two actions,
 * applying and sending back, change the statuses at once and leave the following steps to timers
 * on the clock, which work on the same order and after-sale objects.
 */
import { Refusal } from '../frame/calls.ts';
import type { Clock } from '../frame/clock.ts';
import {
  type AfterSale,
  type Order,
  RECEIVED,
  REFUNDED,
  REFUNDING,
  RETURNING,
  SHIPPED,
  TIME_OF_A_STEP,
} from './orders.ts';
import { type Parcel, signFor } from './parcels.ts';

export type Returns = ReturnType<typeof createReturns>;

export const APPROVAL = '审核通过，请将商品连同包装和配件一并寄回';
const TIME_TO_RETURN = 7 * 24 * 3600;

/**
 * A shipped order has no deadline. A received one has 604800 seconds from its receipt, the last
 * second included.
 */
export function canReturn({ status, receipt }: Order, now: number) {
  return status === SHIPPED || (status === RECEIVED && !!receipt && now <= receipt.at + TIME_TO_RETURN);
}

export function createReturns(clock: Clock) {
  let lastId = 0;
  const nextId = () => ++lastId;

  return {
    nextId,

    apply(order: Order, reason: string, evidence: string[]) {
      // Asked before canReturn, which would refuse a RETURNING order too, but with the general
      // message.
      if (order.status === RETURNING) throw new Refusal('该订单已有进行中的售后申请');
      if (!canReturn(order, clock.now())) throw new Refusal('当前订单不能申请退货退款');
      const afterSale: AfterSale = { id: nextId(), status: 'pending_review', reason, evidence, remark: '' };
      order.status = RETURNING;
      order.afterSale = afterSale;
      clock.after(TIME_OF_A_STEP, () => {
        afterSale.status = 'approved';
        afterSale.remark = APPROVAL;
      });
    },

    sendBack(order: Order, parcel: Parcel) {
      const { afterSale } = order;
      // This also refuses an order without an after-sale, and a second parcel, so the timers below
      // are set once per approval.
      if (afterSale?.status !== 'approved') throw new Refusal('当前售后状态不能提交退货物流');
      afterSale.status = 'return_shipped';
      afterSale.parcel = parcel;
      clock.after(TIME_OF_A_STEP, () => {
        order.status = REFUNDING;
        afterSale.status = 'refund_pending';
        afterSale.receivedAt = clock.now();
        signFor(parcel, clock.now());
      });
      // Both delays count from now, so the refund comes one step after the goods arrive.
      clock.after(2 * TIME_OF_A_STEP, () => {
        order.status = REFUNDED;
        afterSale.status = 'refunded';
        afterSale.refundedAt = clock.now();
      });
      return afterSale;
    },
  };
}
