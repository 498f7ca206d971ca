import { type Companion, type Price, gameOf } from '../companions/companions.ts';
import { Refusal } from '../frame/calls.ts';
import type { GiftBox } from '../gifts/gifts.ts';
import { bookIncome } from '../gifts/income.ts';
import type { Ground } from '../ground.ts';
import type { Venue } from '../home-netbar/venues.ts';
import type { Notices } from '../messaging/notices.ts';
import type { VenueOrders } from '../netbar-owner/orders.ts';
import type { Person } from '../people/person.ts';
import { toCents } from '../people/wallet.ts';
import type { Coupon, Coupons } from '../registration/coupons.ts';

export const WAITING = 0;
export const SERVED = 1;
export const COMPLETED = 2;
export const REFUNDED = 3;

/** What a buyer asks for. */
export type Booking = {
  companion: Companion;
  buyer: Person;
  price: Price;
  count: number;
  remark: string;
  /** When and where a service in person is given. */
  meeting?: { time: string; address: string };
  /** The venue at which the buyer found the companion. */
  venue?: Venue;
};

export type Order = Booking & {
  id: number;
  /** In diamonds, of which the service pays what the coupon takes off. */
  total: number;
  coupon: Coupon | null;
  at: number;
  status: typeof WAITING | typeof SERVED | typeof COMPLETED | typeof REFUNDED;
  /** The buyer has asked for the money back. */
  isCancelled: boolean;
  /** 0 until it is reviewed. */
  reviewedAt: number;
};

export type OrderGround = Ground & {
  giftBox: (person: Person) => GiftBox;
  notices: Notices;
  venueOrders: VenueOrders;
  coupons: Coupons;
};

const FIRST_ID = 880_001;
const SELLERS_PERCENT = 80;
/** How long the service takes to answer in a seller's place. */
const ANSWERS_AFTER = 20;

export const sellerOf = ({ companion }: Booking) => companion.person;
type Cost = Pick<Order, 'total' | 'coupon'>;
export const discountOf = ({ coupon, total }: Cost) => Math.min(coupon?.amount ?? 0, total);
export const chargeOf = (cost: Cost) => toCents(cost.total - discountOf(cost));
export const incomeOf = ({ total }: Order) => toCents((total * SELLERS_PERCENT) / 100);

const totalOf = ({ price, count, companion }: Booking) => toCents(price.amount * count + companion.travelFee);
const titleOf = ({ companion, count, price }: Booking) => `${gameOf(companion).title} ${count} ${price.unit}`;

function allowIf(isAllowed: boolean) {
  if (!isAllowed) throw new Refusal('订单状态已变化');
}

export type Orders = ReturnType<typeof createOrders>;

export function createOrders({ clock, wallet, giftBox, notices, venueOrders, coupons }: OrderGround) {
  /** The newest first. */
  const all: Order[] = [];

  /** Without payment or notice: for what lay there before. */
  function add(booking: Booking & Partial<Order>): Order {
    const order: Order = {
      id: FIRST_ID + all.length,
      total: totalOf(booking),
      coupon: null,
      at: clock.now(),
      status: WAITING,
      isCancelled: false,
      reviewedAt: 0,
      ...booking,
    };
    all.unshift(order);
    return order;
  }

  /** Unless the seller has answered meanwhile. */
  function answerLater(order: Order, answer: () => void) {
    clock.after(ANSWERS_AFTER, () => {
      if (order.status === WAITING) answer();
    });
  }

  function payBack(order: Order) {
    order.status = REFUNDED;
    if (order.coupon) order.coupon.state = 'available';
    wallet.earn(order.buyer, chargeOf(order), `陪玩退款：${titleOf(order)}`);
  }

  function paySeller(order: Order, at: number) {
    const description = `陪玩收入：${titleOf(order)}`;
    bookIncome(giftBox(sellerOf(order)), {
      kind: 'order',
      amount: incomeOf(order),
      description,
      from: order.buyer,
      at,
    });
  }

  return {
    all,
    add,
    paySeller,

    /** Nobody but its two parties learns that an order exists. */
    find: (id: number, me: Person) => {
      const found = all.find((order) => order.id === id && [order.buyer, sellerOf(order)].includes(me));
      if (!found) throw new Refusal('订单不存在');
      return found;
    },

    place: (booking: Booking) => {
      const { buyer } = booking;
      const coupon = coupons.bestFor(buyer, totalOf(booking), 'general');
      wallet.spend(buyer, chargeOf({ total: totalOf(booking), coupon }), `预约陪玩：${titleOf(booking)}`);
      if (coupon) coupon.state = 'used';
      const order = add({ ...booking, coupon });
      notices.tellOfOrder(sellerOf(order));
      if (!sellerOf(order).decides) {
        answerLater(order, () => {
          if (!order.isCancelled) order.status = SERVED;
        });
      }
      return order;
    },

    accept: (order: Order, me: Person) => {
      allowIf(me === sellerOf(order) && order.status === WAITING);
      // The seller's list doesn't tell of it.
      if (order.isCancelled) throw new Refusal('买家已申请取消，该订单将退款');
      order.status = SERVED;
    },

    cancel: (order: Order, me: Person) => {
      allowIf(me === order.buyer && order.status === WAITING && !order.isCancelled);
      order.isCancelled = true;
      // No seller has a button for this.
      answerLater(order, () => payBack(order));
    },

    refund: (order: Order, me: Person) => {
      allowIf(me === sellerOf(order) && order.status === SERVED);
      payBack(order);
    },

    /** Open to either party. */
    complete: (order: Order) => {
      allowIf(order.status === SERVED);
      const { id, companion, buyer, venue, meeting, total } = order;
      order.status = COMPLETED;
      companion.orders += 1;
      paySeller(order, clock.now());
      if (!venue) return;
      const scene = meeting ? 'offline' : 'online';
      const { person, travelFee } = companion;
      venueOrders.add({ id, venue, companion: person, customer: buyer, scene, paid: total, travelFee });
    },

    review: (order: Order, me: Person, stars: number, text: string) => {
      if (me !== order.buyer || order.status !== COMPLETED) throw new Refusal('订单完成后才能点评');
      if (order.reviewedAt) throw new Refusal('该订单已点评');
      const { companion } = order;
      // This order is still among them.
      const unrated = all.filter((one) => one.companion === companion && one.status === COMPLETED && !one.reviewedAt);
      const ratings = companion.orders - unrated.length;
      order.reviewedAt = clock.now();
      companion.rating = toCents((companion.rating * ratings + stars) / (ratings + 1));
      companion.reviews.unshift({ author: me, stars, text, at: order.reviewedAt });
    },
  };
}
