import { announceAccountChange } from '@/core/account/account-change';
import { request } from '@/core/api/request';

import {
  cancelMallOrder,
  createMallOrder,
  deleteMallAddress,
  getMallAddresses,
  getMallCart,
  getMallCatalog,
  getMallCheckoutQuote,
  getMallExpressCompanies,
  getMallOrderLogistics,
  getMallProduct,
  getMallProducts,
  getMallReturnLogistics,
  updateMallCartItem,
} from './api';

jest.mock('@/core/api/request', () => ({ request: jest.fn() }));
jest.mock('@/core/account/session', () => ({ getSessionToken: async () => 'secret' }));

const service = jest.mocked(request);
const answer = (data: unknown, code = 200) => service.mockResolvedValue({ code, msg: '', data });

beforeEach(() => {
  service.mockReset();
});

it('shows the goods without a token, and the cart with it', async () => {
  answer({ categories: [], items: [], skus: [] });
  await Promise.all([getMallCatalog(), getMallProducts(), getMallProduct('1'), getMallCart()]);
  expect(service.mock.calls.map(([, options]) => options?.token)).toEqual(['', '', '', 'secret']);
});

it.each([
  [getMallCatalog, '商品分类数据异常'],
  [getMallProducts, '商品列表数据异常'],
  [() => getMallProduct('1'), '商品资料暂时无法读取'],
  [getMallCart, '商城数据格式异常，请重新加载'],
])('takes a reply without its list for broken, not for empty (%#)', async (call, text) => {
  answer({});
  await expect(call()).rejects.toThrow(text);
});

it('reads nothing while a change of the same account is on its way', async () => {
  const reply = Promise.withResolvers<unknown>();
  service.mockImplementation((path) =>
    String(path).endsWith('/cart') ? Promise.resolve({ code: 200, data: { items: [] } }) : (reply.promise as never),
  );
  const change = updateMallCartItem('6', 2);
  const quote = getMallCheckoutQuote({ addressId: 1, items: [] });
  const cart = getMallCart();
  await new Promise((resolve) => setTimeout(resolve));
  const asked = () => service.mock.calls.filter(([path]) => path.endsWith('/cart')).length;
  expect(asked()).toBe(0);
  announceAccountChange();
  await getMallCart();
  expect(asked()).toBe(1);
  reply.resolve({ code: 200, data: null });
  await Promise.all([change, quote, cart]);
  expect(asked()).toBe(2);
});

const order = () => createMallOrder({ addressId: 1, items: [], requestId: 'r' });

it.each([
  ['for a while for a change on a dead line', () => updateMallCartItem('6', 2), getMallAddresses, 2],
  ['to the end for what is ordered from the cart', () => updateMallCartItem('6', 2), getMallCart, 1],
  ['to the end for an order', order, getMallAddresses, 1],
  ['for a while for an address, the cart too', () => deleteMallAddress(1), getMallCart, 2],
])('waits %s', async (_, change, read, calls) => {
  jest.useFakeTimers();
  service.mockReturnValue(new Promise(() => {}));
  void change();
  void read();
  await jest.advanceTimersByTimeAsync(4_000);
  expect(service).toHaveBeenCalledTimes(calls);
  announceAccountChange();
  jest.useRealTimers();
});

it('reads the new order under either name, and marks a refusal as one', async () => {
  const attempt = { addressId: 1, items: [], requestId: 'r' };
  answer({ orderNo: 77 });
  expect(await createMallOrder(attempt)).toBe('77');
  answer(null, 0);
  await expect(createMallOrder(attempt)).rejects.toMatchObject({ message: '订单创建失败', businessCode: 0 });
});

it.each([
  [{ status: '50', items: null }, { status: 50 }],
  [[], {}],
  ['ok', {}],
])('takes from the cancel reply %j only what it names', async (data, changes) => {
  answer(data);
  expect(await cancelMallOrder('A/1#')).toEqual(changes);
  expect(service.mock.lastCall?.[0]).toBe('/api/v2/mall/orders/A%2F1%23/cancel');
});

const shipment = {
  company: '',
  tracking_no: '',
  status_text: '运输中',
  delivery_status: 1,
  signed_at: 0,
  synced_at: 0,
  sync_failed: false,
  tracking_enabled: true,
  traces: [3, 9, 5].map((time) => ({ time, description: '途中' })),
};
const delivery = { ...shipment, auto_receive_at: 0, auto_receive_paused: false, received_source: '' };

it('puts the newest trace first', async () => {
  answer(delivery);
  expect((await getMallOrderLogistics('1')).traces.map(({ time }) => time)).toEqual([9, 5, 3]);
});

it.each([
  { delivery_status: 5 },
  { signed_at: 1.5 },
  { synced_at: -1 },
  { auto_receive_at: '0' },
  { tracking_enabled: 1 },
  { received_source: 'robot' },
  { traces: undefined },
  { traces: [{ time: 1, description: ' ' }] },
])('refuses a delivery with %j', async (flaw) => {
  answer({ ...delivery, ...flaw });
  await expect(getMallOrderLogistics('1')).rejects.toThrow('物流数据格式异常，请重试');
});

it('takes the parcel of the return that was asked for, and of no other', async () => {
  answer({ ...shipment, after_sale_id: 7, awaiting_inspection: false });
  await getMallReturnLogistics('1', '007');
  expect(service.mock.lastCall?.[0]).toBe('/api/v2/mall/orders/1/return-logistics/7/tracking');
  await expect(getMallReturnLogistics('1', 8)).rejects.toThrow('退货物流数据格式异常，请重试');
});

it.each(['0', '-1', '1.5', '1e3', '', 2 ** 53])('sends nothing for the after-sale id %j', async (id) => {
  await expect(getMallReturnLogistics('1', id)).rejects.toThrow('售后编号无效');
  expect(service).not.toHaveBeenCalled();
});

it('refuses carriers that share a code', async () => {
  answer(['XF', 'xf'].map((code) => ({ code, name: '迅风' })));
  expect(await getMallExpressCompanies()).toHaveLength(2);
  answer(['XF', 'XF'].map((code) => ({ code, name: '迅风' })));
  await expect(getMallExpressCompanies()).rejects.toThrow('承运公司数据格式异常，请重试');
});
