/**
 * The ready player's 45 orders, from M0000000045 (the newest) down. They stay as they are until she acts on them;
 * the next one placed is M0000000046.
 *
 * 45 unpaid · 44 paid · 43 shipped, a long trace, four lines · 42 no trace yet · 41 a failed sync · 40 tracking off ·
 * 39 signed for, not yet confirmed · 38 received, can be returned · 37 closed · 36 refunding · 35 refund failed ·
 * 34 refunded, all three before shipping.
 * Returns, with their after-sale's id: 33 pending_review (1) · 32 approved (2) · 31 return_shipped (3) · 30 the same,
 * awaiting inspection (4) · 29 refund_pending (5) · 28 refund_failed (6), by an untracked carrier · 27 refunded (7) ·
 * 26 rejected (8), can apply again.
 * 25 received by itself, too long ago for a return, in a district that is no more · the rest received or closed.
 */
import { minutesAgo } from '../../frame/times.ts';
import type { Person } from '../../people/person.ts';
import type { Address } from '../address-books.ts';
import {
  type AfterSale,
  CLOSED,
  type Order,
  PAID,
  RECEIVED,
  REFUNDED,
  REFUNDING,
  RETURNING,
  SHIPPED,
  UNPAID,
  orderNumber,
} from '../orders.ts';
import { type Parcel, handedOver, signFor } from '../parcels.ts';
import { APPROVAL, type Returns } from '../returns.ts';
import type { Shelves } from '../shelves.ts';

const COUNT = 45;
const HOUR = 3600;

const journey = [
  '包裹已到达【深圳宝安转运中心】',
  '包裹已离开【深圳宝安转运中心】，发往【南昌转运中心】',
  '包裹已到达【南昌转运中心】',
  '受沿途强降雨影响，运输车辆预计晚点约 2 小时，我们会优先为您中转，给您带来不便敬请谅解',
  '包裹已离开【南昌转运中心】，发往【杭州萧山转运中心】',
  '包裹已到达【杭州萧山转运中心】',
  '包裹已完成分拣，发往【杭州城区营业点】',
  '包裹已到达【杭州城区营业点】',
  '快递员周师傅正在派送，请保持电话畅通',
];

function travelled(trackingNo: string, since: number, stops = journey.length): Parcel {
  const parcel = handedOver('迅风速运', trackingNo, since);
  parcel.traces.push(
    ...journey.slice(0, stops).map((description, stop) => ({ time: since + (stop + 1) * 2 * HOUR, description })),
  );
  return parcel;
}

/** One thing that has happened to an order, so many hours after it was placed. */
type Step = (order: Order) => void;
const hoursOn = ({ createdAt }: Order, hours: number) => createdAt + hours * HOUR;

const becomes =
  (status: number, more?: Partial<Order>): Step =>
  (order) =>
    void Object.assign(order, { status }, more);

const paid: Step = (order) => becomes(PAID, { paidAt: order.createdAt + 90 })(order);

const shipped =
  (unusual?: Partial<Parcel>, stops?: number): Step =>
  (order) => {
    const shippedAt = hoursOn(order, 2);
    paid(order);
    becomes(SHIPPED, { shippedAt, parcel: { ...travelled(`XF${order.no.slice(1)}`, shippedAt, stops), ...unusual } })(
      order,
    );
  };

const signed: Step = (order) => {
  shipped()(order);
  signFor(order.parcel!, hoursOn(order, 22));
};

const received =
  (source: 'manual' | 'auto' = 'manual'): Step =>
  (order) => {
    signed(order);
    becomes(RECEIVED, { receipt: { at: hoursOn(order, source === 'auto' ? 94 : 24), source } })(order);
  };

export function sampleOrders(buyer: Person, addresses: Address[], shelves: Shelves, returns: Returns): Order[] {
  const returned =
    (status: AfterSale['status'], more?: (order: Order) => Partial<AfterSale>): Step =>
    (order) => {
      order.afterSale = {
        id: returns.nextId(),
        status,
        reason: '收到后发现侧面有一道明显的划痕，外包装也有挤压，希望退货退款。',
        evidence: order.lines[0]!.product.pictures.slice(1),
        remark: status === 'pending_review' ? '' : APPROVAL,
        ...more?.(order),
      };
    };
  const onItsWay = (order: Order) => ({ parcel: handedOver('青鸟快递', `QN${order.no.slice(1)}`, hoursOn(order, 30)) });
  const arrived = (order: Order) => {
    const { parcel } = onItsWay(order);
    signFor(parcel, hoursOn(order, 50));
    return { parcel };
  };
  const inspected = (order: Order) => ({ ...arrived(order), receivedAt: hoursOn(order, 52) });
  const untracked: Parcel = { company: '同城跑腿', trackingNo: 'PT20873', tracking: 'off', traces: [] };

  const stories: Step[][] = [
    [becomes(UNPAID, { expiresAt: minutesAgo(-24 * 60) })],
    [paid],
    [shipped()],
    [shipped({ traces: [] })],
    [shipped({ tracking: 'failed' }, 3)],
    [shipped({ company: '厂家直送', tracking: 'off', traces: [] })],
    [signed],
    [received()],
    [becomes(CLOSED)],
    [paid, becomes(REFUNDING)],
    [paid, becomes(REFUNDING, { hasRefundFailed: true })],
    [paid, becomes(REFUNDED)],
    [signed, becomes(RETURNING), returned('pending_review')],
    [received(), becomes(RETURNING), returned('approved')],
    [received(), becomes(RETURNING), returned('return_shipped', onItsWay)],
    [received(), becomes(RETURNING), returned('return_shipped', arrived)],
    [received(), becomes(REFUNDING), returned('refund_pending', inspected)],
    [
      received(),
      becomes(REFUNDING, { hasRefundFailed: true }),
      returned('refund_failed', (order) => ({ ...inspected(order), parcel: untracked })),
    ],
    [
      received(),
      becomes(REFUNDED),
      returned('refunded', (order) => ({ ...inspected(order), refundedAt: hoursOn(order, 53) })),
    ],
    [received(), returned('rejected', () => ({ remark: '凭证未能看出所述问题，请补充清晰的照片后重新申请' }))],
    [received('auto'), becomes(RECEIVED, { address: { ...addresses.at(-1)! } })],
  ];

  return Array.from({ length: COUNT }, (_, age) => {
    const hoursOld = age < 2 ? age + 0.1 : age < 20 ? 20 + age * 4 : age * 20;
    const createdAt = minutesAgo(Math.round(hoursOld * 60));
    const variantIds = age === 2 ? [502, 101, 701, 303] : [(9 + ((age * 7) % 37)) * 100 + 1];
    const order: Order = {
      no: orderNumber(COUNT - age),
      buyer,
      status: UNPAID,
      lines: variantIds.map((id, place) => shelves.line(id, (age + place) % 4 === 3 ? 2 : 1)),
      address: { ...addresses[0]! },
      createdAt,
      expiresAt: createdAt + HOUR / 2,
    };
    for (const step of stories[age] ?? [age % 6 ? received() : becomes(CLOSED)]) step(order);
    return order;
  });
}
