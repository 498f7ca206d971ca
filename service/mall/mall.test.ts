/*
 * Plays the shop through its calls, from quote to refund, with a clock that moves only when a test
 * advances it. The tests share one world, so carts, stock and time carry over from one to the
 * next, and their order matters.
 */
import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { test } from 'node:test';

import { openService } from '../testing.ts';

const { world, enter } = await openService();
const player = await enter('13800000001');
const stranger = await enter('13800000002');

const read = async (path: string) => (await player.get(`/api/v2/mall/${path}`)).data;
const send = (path: string, body?: object) => player.call(`/api/v2/mall/${path}`, body);
const stockOfMug = async () => (await read('products/4')).stock;
const statusOf = async (no: string) => (await read(`orders/${no}`)).status;

/**
 * Three pieces at 39.9 each make the 119.7 that is checked below.
 */
const threeMugs = { address_id: 1, items: [{ sku_id: 401, quantity: 3 }] };
/**
 * Each call gets a fresh request id unless a test passes one in to repeat it.
 */
const order = async (request_id = randomUUID()): Promise<string> =>
  (await send('orders/create', { ...threeMugs, request_id })).data.order_no;
const openPayment = async (no: string): Promise<string> =>
  (await send(`orders/${no}/pay`, { channel: 'app' })).data.prepayId;

test('one piece bought directly leaves the others of its kind in the cart', async () => {
  const mugs = async () => (await read('cart')).items.find((line: any) => line.sku_id === 401).quantity;
  const before = await mugs();
  await send('orders/create', { address_id: 1, items: [{ sku_id: 401, quantity: 1 }], request_id: randomUUID() });
  // The cart held two mugs, and one was ordered, so one is left.
  assert.deepEqual([before, await mugs()], [2, 1]);
  // Unpaid, it gives its piece back.
  world.clock.advance(30 * 60);
});

test('a repeated request is one order, which leaves cart and stock, and gives the stock back when it is not paid', async () => {
  const [stock, requestId] = [await stockOfMug(), randomUUID()];
  // Sent at the same moment with the same id, both requests must name the same order.
  const [no, again] = await Promise.all([order(requestId), order(requestId)]);
  assert.equal(again, no);
  assert.equal((await read(`orders/${no}`)).pay_amount, 119.7);
  assert.equal(await stockOfMug(), stock - 3);
  // The cart held one mug and three were ordered, so the line of sku 401 is gone.
  assert.deepEqual(
    (await read('cart')).items.map((line: any) => line.sku_id),
    [201, 502, 801, 601, 4601],
  );
  // A stranger hears the same as for an order that doesn't exist.
  assert.equal((await stranger.get(`/api/v2/mall/orders/${no}`)).msg, '订单不存在');

  const prepayId = await openPayment(no);
  // Asking again returns the payment that is already open.
  assert.equal(await openPayment(no), prepayId);
  // Exactly the time to pay: the order closes, and paying it afterwards must throw.
  world.clock.advance(30 * 60);
  assert.throws(() => world.wechat.pay(prepayId), /已关闭/);
  assert.equal(await statusOf(no), 50);
  assert.equal(await stockOfMug(), stock);
  assert.equal(await statusOf('M0000000045'), 10);
});

test('a paid order is shipped, received, sent back and refunded', async () => {
  const no = await order();
  world.wechat.pay(await openPayment(no));
  assert.match((await send(`orders/${no}/pay`, { channel: 'app' })).msg, /已支付/);

  const reason = { reason_type: 'quality', reason: '杯口有缺口', evidence_images: [] };
  const waybill = { company_code: 'QN', tracking_no: 'QN123' };
  // A word is sent as a call and must return the code, 1 for done and 0 for refused. A number only
  // advances the clock by so many seconds, and its code isn't checked. The two statuses are
  // compared after every step, so a refused call must leave them as they were. The last wait also
  // runs past the 30 minutes to pay, whose timer must leave a paid order alone.
  const steps: [action: string | number, body: object, code: number, status: number, afterSale?: string][] = [
    ['receive', {}, 0, 20],
    [60, {}, 1, 30],
    ['cancel', {}, 0, 30],
    ['receive', {}, 1, 40],
    ['return', reason, 1, 60, 'pending_review'],
    ['return', reason, 0, 60, 'pending_review'],
    ['return-logistics/tracked', waybill, 0, 60, 'pending_review'],
    [20, {}, 1, 60, 'approved'],
    ['return-logistics/tracked', waybill, 1, 60, 'return_shipped'],
    [20, {}, 1, 70, 'refund_pending'],
    [30 * 60, {}, 1, 80, 'refunded'],
  ];
  for (const [index, [action, body, code, status, afterSale]] of steps.entries()) {
    if (typeof action === 'number') world.clock.advance(action);
    else assert.equal((await send(`orders/${no}/${action}`, body)).code, code, `step ${index}`);
    const held = await read(`orders/${no}`);
    assert.deepEqual([held.status, held.after_sale?.status], [status, afterSale], `step ${index}`);
  }
});

test('a parcel arrives by itself, and three days later its order is received, unless it is being sent back', async () => {
  const orders = [await order(), await order()];
  for (const no of orders) world.wechat.pay(await openPayment(no));
  // Both orders are shipped 60 seconds after payment.
  world.clock.advance(60);
  // Only the second order is sent back; the first is left to itself.
  const [, returned] = orders;
  await send(`orders/${returned}/return`, { reason_type: 'other', reason: '不想要了', evidence_images: [] });

  world.clock.advance(24 * 3600);
  // Delivery doesn't depend on the status, so the parcel of the returned order arrives as well.
  for (const no of orders) assert.equal((await read(`orders/${no}/logistics`)).status_text, '已签收');
  assert.deepEqual(await Promise.all(orders.map(statusOf)), [30, 60]);
  world.clock.advance(3 * 24 * 3600);
  // The receipt does depend on it: only the order that is still at 30 moves to 40.
  assert.deepEqual(await Promise.all(orders.map(statusOf)), [40, 60]);
});

test('an order names the district as the checkout does, by its name of today', async () => {
  const { data } = await send('orders/create', { ...threeMugs, address_id: 3, request_id: randomUUID() });
  // Placing an order writes the looked-up region over that of the saved address.
  assert.equal((await read(`orders/${data.order_no}`)).address.district_name, '上城区');
});

test('an order that is cancelled after its payment is refunded, and never shipped', async () => {
  const no = await order();
  world.wechat.pay(await openPayment(no));
  assert.equal((await send(`orders/${no}/cancel`)).data.status, 70);
  // The shipping timer runs out now, but finds a status other than paid. The refund took 20 of
  // these seconds.
  world.clock.advance(60);
  assert.equal(await statusOf(no), 80);
});

test('the quote refuses what cannot be bought or delivered', async () => {
  const island = { province_code: '330000', city_code: '330900', district_code: '330922' };
  // Saving works, as only the quote asks whether the shop delivers there.
  const saved = await send('addresses/save', {
    ...island,
    receiver_name: '林',
    mobile: '13800000001',
    detail_address: '码头',
  });
  const one = (sku_id: number, quantity = 1) => ({ sku_id, quantity });
  // Sku 801 has two pieces: two pass and three are too many. Two lines of two would each fit
  // alone, so they are refused as a repetition.
  const cases: [addressId: number, items: object[], said: RegExp][] = [
    [2, [one(801, 2)], /ok/],
    [3, [one(801)], /ok/],
    [4, [one(801)], /行政区/],
    [saved.data.id, [one(801)], /配送范围/],
    [1, [one(801, 0)], /至少/],
    [1, [one(801, 3)], /库存不足/],
    [1, [one(801, 2), one(801, 2)], /重复/],
    [1, [one(4601)], /下架/],
  ];
  for (const [address_id, items, said] of cases)
    assert.match((await send('checkout/quote', { address_id, items })).msg, said);
});
