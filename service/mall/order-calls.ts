/*
 * Answers the calls from checkout to return. Each one reads and checks what was asked, finds the
 * order among the caller's own, and leaves the change of status to `orders` or `returns`, which
 * refuse what doesn't fit the present state. Quote and purchase share readPurchase, so what can be
 * quoted can be ordered under the same rules.
 */
import { type Asked, Refusal, text, whole } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import type { Calls, World } from '../world.ts';
import { ensureDeliverable } from './address-books.ts';
import { carriers, handedOver } from './parcels.ts';
import {
  afterSaleRecord,
  itemsPage,
  logisticsRecord,
  orderDetail,
  orderRecord,
  quoteRecord,
  returnLogisticsRecord,
} from './records.ts';
import { ensureCanBeBought } from './shelves.ts';

const LONGEST_REASON = 500;
const MOST_EVIDENCE = 3;

/**
 * Anything that isn't an array counts as an empty list.
 */
const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

/**
 * Returns the text of a required field; an empty one and one that is too long get the same
 * refusal.
 */
function filledIn(value: unknown, longest: number, refusal: string) {
  if (!text(value) || text(value).length > longest) throw new Refusal(refusal);
  return text(value);
}

const trackingNoOf = ({ tracking_no }: Asked) => filledIn(tracking_no, 100, '请填写退货运单号');

export function mallOrderCalls({ signedIn }: Calls, { mall, clock }: World) {
  const { shelves, carts, addressBooks, orders, returns } = mall;
  // Searches only the caller's orders, so a number that belongs to somebody else is not found.
  const orderOf = ({ no }: Asked, me: Person) => orders.find(me, text(no));

  // Changes nothing. The address is checked before the goods, so when both are wrong the refusal
  // names the address.
  function readPurchase({ address_id, items }: Asked, me: Person) {
    const address = addressBooks.find(me, whole(address_id));
    ensureDeliverable(address);
    const lines = listOf(items).map((item) => {
      // Object() turns null into an empty object, which can be taken apart without an error.
      const { sku_id, quantity }: Asked = Object(item);
      return shelves.line(whole(sku_id), whole(quantity));
    });
    if (lines.length === 0) throw new Refusal('请选择要购买的商品');
    // Each line alone might fit the stock.
    if (new Set(lines.map(({ variant }) => variant)).size < lines.length) throw new Refusal('商品规格重复');
    // Comes after the check for repetition, because it looks at one line at a time.
    lines.forEach(ensureCanBeBought);
    return { address, lines };
  }

  // Reserves nothing: the stock may be gone by the time the order is placed.
  signedIn.post('/api/v2/mall/checkout/quote', (asked, me) => quoteRecord(readPurchase(asked, me).lines));

  signedIn.post('/api/v2/mall/orders/create', (asked, me) => {
    if (!text(asked.request_id)) throw new Refusal('缺少下单请求编号');
    const { address, lines } = readPurchase(asked, me);
    // Every refusal has been made by now, so cart and stock change only for a purchase that goes
    // through.
    carts.takeOut(me, lines);
    return { order_no: orders.place(me, address, lines).no };
  });

  signedIn.get('/api/v2/mall/orders', (asked, me) => {
    const wanted = whole(asked.status);
    // A status of 0 filters nothing.
    const found = orders.of(me).filter(({ status }) => !wanted || status === wanted);
    return itemsPage(found.map(orderRecord), asked);
  });

  signedIn.get('/api/v2/mall/orders/:no', (asked, me) => orderDetail(orderOf(asked, me), clock.now()));

  signedIn.post('/api/v2/mall/orders/:no/pay', (asked, me) => {
    if (asked.channel !== 'app') throw new Refusal('不支持该支付方式');
    return orders.payParameters(orderOf(asked, me));
  });

  signedIn.post('/api/v2/mall/orders/:no/cancel', (asked, me) => {
    const order = orderOf(asked, me);
    orders.cancel(order);
    // Read after the change, so a paid order comes back as refunding and an unpaid one as closed.
    return orderDetail(order, clock.now());
  });

  signedIn.post('/api/v2/mall/orders/:no/receive', (asked, me) => orders.receive(orderOf(asked, me)));

  signedIn.get('/api/v2/mall/orders/:no/logistics', (asked, me) => {
    const order = orderOf(asked, me);
    // The parcel exists from shipping on, and stays with the order through a return.
    if (!order.parcel) throw new Refusal('订单尚未发货');
    return logisticsRecord(order, order.parcel);
  });

  signedIn.post('/api/v2/mall/orders/:no/return', (asked, me) => {
    if (!['quality', 'other'].includes(text(asked.reason_type))) throw new Refusal('请选择退货原因');
    const reason = filledIn(asked.reason, LONGEST_REASON, '请说明申请退货的原因');
    // Blank entries are dropped before counting, so three pictures and an empty string still pass.
    const evidence = listOf(asked.evidence_images).map(text).filter(Boolean);
    if (evidence.length > MOST_EVIDENCE) throw new Refusal(`凭证图片最多 ${MOST_EVIDENCE} 张`);
    returns.apply(orderOf(asked, me), reason, evidence);
  });

  signedIn.get('/api/v2/mall/express-companies', () => carriers);

  signedIn.post('/api/v2/mall/orders/:no/return-logistics/tracked', (asked, me) => {
    // Only a carrier from the list can be tracked; the other call takes a company by any name.
    const carrier = carriers.find(({ code }) => code === asked.company_code);
    if (!carrier) throw new Refusal('请选择退货承运公司');
    // The parcel starts with one trace, at the present time.
    const parcel = handedOver(carrier.name, trackingNoOf(asked), clock.now());
    return afterSaleRecord(returns.sendBack(orderOf(asked, me), parcel));
  });

  signedIn.post('/api/v2/mall/orders/:no/return-logistics', (asked, me) => {
    const company = filledIn(asked.company, 80, '请填写承运公司名称');
    const trackingNo = trackingNoOf(asked);
    // No tracking and no traces: this company is just a name that the buyer typed.
    return afterSaleRecord(returns.sendBack(orderOf(asked, me), { company, trackingNo, tracking: 'off', traces: [] }));
  });

  signedIn.get('/api/v2/mall/orders/:no/return-logistics/:id/tracking', (asked, me) => {
    const { afterSale } = orderOf(asked, me);
    // The id must be that of this order's own return, and a parcel must have been sent back for
    // it.
    if (afterSale?.id !== whole(asked.id) || !afterSale.parcel) throw new Refusal('退货物流不存在');
    return returnLogisticsRecord(afterSale, afterSale.parcel);
  });
}
