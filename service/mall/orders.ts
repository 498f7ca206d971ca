/*
 * Moves an order through its life: placed, paid, shipped, received, or else closed or refunded.
 * Calls make some of the steps and clock timers the others; `later` ties a timer to the status it
 * was set in, so a step that was overtaken doesn't happen. Stock is taken when an order is placed
 * and given back when it closes or is cancelled before shipping. Everything is held in memory, and
 * the objects are shared and changed in place.
 */
import { Refusal } from '../frame/calls.ts';
import type { Clock } from '../frame/clock.ts';
import type { Person } from '../people/person.ts';
import { regionOf } from '../start/regions.ts';
import type { Wechat } from '../wechat/state.ts';
import type { Address } from './address-books.ts';
import { type Parcel, handedOver, signFor } from './parcels.ts';
import { type Line, amountOf } from './shelves.ts';

/**
 * The usual way is 10, 20, 30, 40. An unpaid order ends at 50; a return passes through 60, 70 and
 * 80, and a cancelled paid order goes from 20 straight to 70.
 */
export const UNPAID = 10;
export const PAID = 20;
export const SHIPPED = 30;
export const RECEIVED = 40;
export const CLOSED = 50;
export const RETURNING = 60;
export const REFUNDING = 70;
export const REFUNDED = 80;

export const AFTER_SALE_TEXTS = {
  pending_review: '待审核',
  approved: '待寄回',
  return_shipped: '退货已寄出',
  refund_pending: '退款处理中',
  refund_failed: '退款失败',
  refunded: '已退款',
  rejected: '申请未通过',
};

export type AfterSale = {
  id: number;
  status: keyof typeof AFTER_SALE_TEXTS;
  reason: string;
  evidence: string[];
  remark: string;
  /**
   * The parcel on its way back; the one that brought the goods is in the order.
   */
  parcel?: Parcel;
  receivedAt?: number;
  refundedAt?: number;
};

export type Order = {
  no: string;
  buyer: Person;
  status: number;
  lines: Line[];
  /** As it was when the order was placed. */
  address: Address;
  createdAt: number;
  /**
   * In seconds, like all times here: 1800 after createdAt, when the timer closes the order.
   */
  expiresAt: number;
  payParameters?: object;
  /**
   * Stays set after a refund, which tells a paid order from one that closed unpaid.
   */
  paidAt?: number;
  shippedAt?: number;
  parcel?: Parcel;
  receipt?: { at: number; source: 'manual' | 'auto' };
  hasRefundFailed?: boolean;
  afterSale?: AfterSale;
};

export type OrderGround = { clock: Clock; wechat: Wechat };

const TIME_TO_PAY = 30 * 60;
const TIME_TO_SHIP = 60;
const TIME_TO_DELIVER = 24 * 3600;
export const TIME_TO_AUTO_RECEIPT = 3 * 24 * 3600;
/** Nobody works in this shop: each step of a return or a refund takes so long, and always goes well. */
export const TIME_OF_A_STEP = 20;

/**
 * 45 becomes M0000000045.
 */
export const orderNumber = (serial: number) => `M${String(serial).padStart(10, '0')}`;

/**
 * Undoes what `place` took, so it may run only once for an order.
 */
function restock({ lines }: Order) {
  for (const { variant, quantity } of lines) variant.stock += quantity;
}

function close(order: Order) {
  order.status = CLOSED;
  restock(order);
}

export function createMallOrders({ clock, wechat }: OrderGround) {
  /** The newest first. */
  const all: Order[] = [];

  const of = (buyer: Person) => all.filter((order) => order.buyer === buyer);

  /** What follows by itself, unless something else has become of the order by then. */
  function later(order: Order, seconds: number, happen: () => void) {
    // Remembered now and compared when the time is up, so the new status must be set before
    // `later` is called.
    const { status } = order;
    clock.after(seconds, () => {
      if (order.status === status) happen();
    });
  }

  function ensureUnpaid({ status, paidAt }: Order) {
    if (status !== UNPAID) throw new Refusal(paidAt ? '订单已支付，请勿重复付款' : '订单已关闭，无法支付');
  }

  // Runs when WeChat reports the payment. It checks the status again, because the order may have
  // closed since the payment was opened.
  function bookPayment(order: Order) {
    ensureUnpaid(order);
    order.status = PAID;
    order.paidAt = clock.now();
    later(order, TIME_TO_SHIP, () => {
      order.status = SHIPPED;
      order.shippedAt = clock.now();
      // Order M0000000046 travels as XF0000000046.
      const parcel = handedOver('迅风速运', `XF${order.no.slice(1)}`, order.shippedAt);
      order.parcel = parcel;
      // It arrives during a return too: nobody can send back what never came.
      clock.after(TIME_TO_DELIVER, () => signFor(parcel, clock.now()));
      // Four days after shipping: one to deliver and three to wait. A receipt by hand or a return
      // changes the status and so cancels this.
      later(order, TIME_TO_DELIVER + TIME_TO_AUTO_RECEIPT, () => {
        order.status = RECEIVED;
        order.receipt = { at: clock.now(), source: 'auto' };
      });
    });
  }

  return {
    all,
    of,

    find(buyer: Person, no: string) {
      const order = of(buyer).find((one) => one.no === no);
      if (!order) throw new Refusal('订单不存在');
      return order;
    },

    // Expects lines that have passed ensureCanBeBought, as it checks no stock itself. Numbers
    // follow the length of the list, so an order must never be taken out of it.
    place(buyer: Person, address: Address, lines: Line[]) {
      const now = clock.now();
      const order: Order = {
        no: orderNumber(all.length + 1),
        buyer,
        status: UNPAID,
        lines,
        address: { ...address, ...regionOf(address) },
        createdAt: now,
        expiresAt: now + TIME_TO_PAY,
      };
      // Taken before payment, so an unpaid order holds its pieces for up to 30 minutes.
      for (const { variant, quantity } of lines) variant.stock -= quantity;
      all.unshift(order);
      later(order, TIME_TO_PAY, () => close(order));
      return order;
    },

    payParameters(order: Order) {
      ensureUnpaid(order);
      // Opened once and kept, so repeated calls lead to one payment and not to several.
      return (order.payParameters ??= wechat.openPayment({
        title: `商城订单 ${order.no}`,
        yuan: amountOf(order.lines),
        onPaid: () => bookPayment(order),
      }));
    },

    cancel(order: Order) {
      if (order.status === UNPAID) return close(order);
      if (order.status !== PAID) throw new Refusal('当前订单状态不能取消');
      order.status = REFUNDING;
      // The goods haven't left yet, so they can be sold again before the refund is through. The
      // new status also stops the shipping timer.
      restock(order);
      later(order, TIME_OF_A_STEP, () => (order.status = REFUNDED));
    },

    receive(order: Order) {
      if (order.status !== SHIPPED) throw new Refusal('当前订单状态不能确认收货');
      order.status = RECEIVED;
      order.receipt = { at: clock.now(), source: 'manual' };
      // Signs for a parcel still on its way; the delivery timer then finds it signed and adds no
      // second trace.
      if (order.parcel) signFor(order.parcel, clock.now());
    },
  };
}
