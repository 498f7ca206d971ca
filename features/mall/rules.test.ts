import { formatMallDate, formatMallPrice } from './kit/format';
import { readMallAfterSale, readMallCartItem, readMallOrder } from './records';
import {
  type MallRequestIdHolder,
  buildMallCheckoutItems,
  canApplyMallReturn,
  clearMallCheckoutRequestId,
  getMallCancellationNotice,
  getMallCheckoutRequestId,
  getMallReceiptNotice,
  getMallReturnAddressText,
} from './rules';
import type { MallLogistics } from './shipments';

const RECEIVED_MS = new Date(2026, 0, 1, 8).getTime();
const RECEIVED = RECEIVED_MS / 1000;
const WEEK_MS = 7 * 86_400_000;

it.each([
  [{ status: '30' }, 0, true],
  [{ status: 20 }, 0, false],
  [{ status: 30, can_return: false }, 0, false],
  [{ status: 30, payment_status: '1' }, 0, true],
  [{ status: 30, payment_status: null }, 0, false],
  [{ status: 30, after_sale: { status: 'approved' } }, 0, false],
  [{ status: 30, after_sale: { status: 'rejected' } }, 0, true],
  [{ status: 40, received_at: RECEIVED }, WEEK_MS, true],
  [{ status: 40, received_at: String(RECEIVED) }, WEEK_MS + 1, false],
  [{ status: 40, received_at: RECEIVED_MS }, WEEK_MS, true],
  [{ status: 40, received_at: '2026-01-01 08:00:00' }, WEEK_MS, true],
  [{ status: 40, received_at: RECEIVED }, -1, false],
  [{ status: 40, received_at: 0 }, 0, false],
])('may %j be returned %d ms after receipt: %s', (order, since, allowed) => {
  expect(canApplyMallReturn(readMallOrder(order), RECEIVED_MS + since)).toBe(allowed);
});

const PAUSED = '自动确认收货已暂停，售后处理不受影响';
const due = { auto_receive_at: RECEIVED };

it.each([
  [due, { status: 70 }, ''],
  [
    { received_source: 'auto' },
    { status: 40, received_at: RECEIVED },
    '系统已自动确认收货，售后申请截止 2026/01/08 08:00',
  ],
  [null, { status: 40, received_at: RECEIVED_MS }, '已确认收货，售后申请截止 2026/01/08 08:00'],
  [{ received_source: 'manual' }, { status: 40 }, '已手动确认收货，售后期限信息待核对'],
  [{ received_source: 'manual' }, null, '已手动确认收货，确认后可在 7 天内申请售后'],
  [null, { status: 60 }, PAUSED],
  [{ ...due, auto_receive_paused: true }, { status: 30 }, PAUSED],
  [{ auto_receive_paused: true }, { status: 30 }, ''],
  [{ ...due, received_source: 'auto' }, { status: 30 }, ''],
  [due, { status: 20 }, ''],
  [due, { status: 30 }, '预计于 2026/01/01 08:00 自动确认收货；未收到货可申请售后'],
])('tells of the receipt of %j, %j', (delivery, order, notice) => {
  const logistics =
    delivery && ({ signed_at: 0, auto_receive_at: 0, received_source: '', ...delivery } as MallLogistics);
  expect(getMallReceiptNotice(logistics, order && readMallOrder(order))).toBe(notice);
});

it.each([
  [{ status: 70 }, '整单原路退款处理中'],
  [{ status: 70, refund_status: 'ERROR' }, '退款暂未完成'],
  [{}, '申请已提交'],
])('promises no more of a refund than %j says', (order, notice) => {
  expect(getMallCancellationNotice(order)).toContain(notice);
});

it('checks out the chosen lines that can be bought, in the order of the cart', () => {
  const cart = [
    { cart_id: 15, sku_id: 7, quantity: '3', stock: '2' },
    { cart_id: 14, sku_id: 8, quantity: 1, stock: '0' },
    { cart_id: 13, sku_id: 9, quantity: 1, stock: 5, available: false },
    { cart_id: '12', sku_id: 'a', quantity: 1, stock: 5 },
    { cart_id: 11, sku_id: 6, quantity: 1, stock: 5 },
  ].map(readMallCartItem);
  expect(buildMallCheckoutItems(cart, ['12', '13', '14', '15'])).toEqual([
    { sku_id: 7, quantity: 3 },
    { sku_id: 'a', quantity: 1 },
  ]);
});

it('keeps a request id until it is cleared, and never gives an empty one', () => {
  const holder: MallRequestIdHolder = { current: null };
  expect(() => getMallCheckoutRequestId(holder, () => '')).toThrow('商城下单请求编号生成失败');
  expect(getMallCheckoutRequestId(holder, () => 'one')).toBe('one');
  expect(getMallCheckoutRequestId(holder, () => 'two')).toBe('one');
  clearMallCheckoutRequestId(holder);
  expect(getMallCheckoutRequestId(holder, () => 'two')).toBe('two');
});

it('gives a return address whole or not at all', () => {
  const address = { return_contact: ' 售后组 ', return_mobile: '400', return_address: '深圳' };
  expect(getMallReturnAddressText(readMallAfterSale(address))).toBe('售后组\n400\n深圳');
  expect(getMallReturnAddressText(readMallAfterSale({ ...address, return_mobile: ' ' }))).toBe('');
});

it('never writes a missing price as free, nor a missing time as a date', () => {
  expect([0, '3.456', '', null, 'abc'].map(formatMallPrice)).toEqual(['0.00', '3.46', '--', '--', '--']);
  expect(['', null, 'soon'].map(formatMallDate)).toEqual(['—', '—', '—']);
});
