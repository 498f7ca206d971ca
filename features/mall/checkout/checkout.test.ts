import { announceAccountChange } from '@/core/account/account-change';
import { allowAccountSessionAccess } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { createDeeds } from '@/core/deeds';
import { secondTouch } from '@/core/second-touch';

import { readMallAddress, readMallCartItem, readMallProduct, readMallQuote } from '../records';
import { type AddressDeeds, addressesOf } from './address-book';
import { createCheckout } from './checkout';
import type { MallCheckoutRouteParams } from './lines';

const regions = {
  version: '1',
  coverage: {},
  items: [{ code: '440000', name: '广东省', cities: [{ code: '441900', name: '东莞市', districts: [] }] }],
};
const address = (id: number, more = {}) =>
  readMallAddress({
    id,
    receiver_name: `收货人${id}`,
    mobile: '13800000001',
    province_code: '440000',
    city_code: '441900',
    detail_address: '鸿福路',
    ...more,
  });
const addresses = [address(1), address(2, { is_default: 1 }), address(3, { city_code: '449999' })];
const line = (cart_id: number, stock = 9) => readMallCartItem({ cart_id, sku_id: cart_id * 100, quantity: 2, stock });
const quote = (pay_amount: number) => readMallQuote({ pay_amount });

const lost = new ApiError('请求超时');
const refusal = Object.assign(new ApiError('库存不足'), { businessCode: 0 });
const settle = () => new Promise((resolve) => setTimeout(resolve));

/** The next call waits for the test. */
function hold<T>(call: jest.Mock<Promise<T>, any>) {
  const reply = Promise.withResolvers<T>();
  call.mockReturnValueOnce(reply.promise);
  return reply;
}

async function openCheckout(params: MallCheckoutRouteParams = { cart_ids: '1,3,' }) {
  const calls = {
    getMallCart: jest.fn(async () => [line(1), line(2), line(3, 0)]),
    getMallProduct: jest.fn(async () => readMallProduct({ skus: [{ id: 7, stock: 2 }] })),
    getMallAddresses: jest.fn(async () => addresses),
    getMallRegions: jest.fn(async () => regions),
    getMallCheckoutQuote: jest.fn(async () => quote(10)),
    createMallOrder: jest.fn(async () => 'M1'),
    saveMallAddress: jest.fn(async () => '1'),
    setMallDefaultAddress: jest.fn(async () => null),
    deleteMallAddress: jest.fn(async () => null),
  };
  let ids = 0;
  const app = { alert: jest.fn(), replace: jest.fn(), open: jest.fn() };
  const addressDeeds: AddressDeeds = createDeeds(jest.fn());
  const checkout = createCheckout({ calls, addressDeeds, makeId: () => `id-${++ids}`, ...app });
  const leave = checkout.attend(params);
  await settle();

  const { book } = checkout;
  const onShow = () => addressesOf(checkout.page.get());
  return {
    ...app,
    calls,
    checkout,
    book,
    leave,
    comeBack: () => (checkout.attend(params), settle()),
    choose: (place: number) => (book.selectAddress(onShow().addresses[place]!), settle()),
    selectedId: () => onShow().selected?.id,
    onShow,
    sent: () => calls.createMallOrder.mock.calls.flat(),
    alerts: () => app.alert.mock.calls.map(([title, message]) => `${title}：${message}`),
  };
}

const firstOrder = { addressId: 2, items: [{ sku_id: 100, quantity: 2 }], requestId: 'id-1' };

beforeEach(allowAccountSessionAccess);

describe('the order', () => {
  it('is made once, by presses before and after its answer', async () => {
    const { checkout, sent, replace, comeBack } = await openCheckout();
    await Promise.all([checkout.placeOrder(), checkout.placeOrder()]);
    await checkout.placeOrder();
    expect(sent()).toEqual([firstOrder]);
    expect(replace.mock.calls).toEqual([[{ pathname: '/mall/order/[orderNo]', params: { orderNo: 'M1' } }]]);

    await comeBack();
    await checkout.placeOrder();
    expect(sent()[1]).toEqual({ ...firstOrder, requestId: 'id-2' });
  });

  it('keeps the page as it was sent until the service has answered', async () => {
    const { checkout, book, calls, sent, alerts, choose, selectedId, comeBack, replace } = await openCheckout();
    const meddle = async () => {
      await Promise.all([choose(0), comeBack(), book.makeDefault(addresses[0]!)]);
      book.openAddressPicker();
      expect([selectedId(), book.get().sheet]).toEqual([2, null]);
    };
    const reply = hold(calls.createMallOrder);
    void checkout.placeOrder();
    await meddle();
    reply.reject(lost);
    await settle();
    await meddle();
    expect(alerts()).toEqual(['订单结果待确认：请求超时。请再次提交，继续确认同一笔订单，或先到订单中心核对。']);

    await checkout.placeOrder();
    expect(sent()).toEqual([firstOrder, firstOrder]);
    expect(calls.getMallCart).toHaveBeenCalledTimes(1);
    expect(calls.getMallCheckoutQuote).toHaveBeenCalledTimes(1);
    expect(replace).toHaveBeenCalledTimes(1);
  });

  it('frees address and goods after a refusal, but not the request id', async () => {
    const { checkout, calls, sent, alerts, choose } = await openCheckout();
    calls.createMallOrder.mockRejectedValueOnce(refusal);
    const cart = hold(calls.getMallCart);
    void checkout.placeOrder();
    await settle();
    await checkout.placeOrder();
    expect(alerts()).toEqual([]);
    cart.resolve([line(3)]);
    await settle();
    expect(alerts()).toEqual(['订单未创建：库存不足']);

    await choose(0);
    await checkout.placeOrder();
    expect(sent()).toEqual([firstOrder, { addressId: 1, items: [{ sku_id: 300, quantity: 2 }], requestId: 'id-1' }]);
  });

  it('gives way to its page only when a double tap is over', async () => {
    const { checkout, replace, sent } = await openCheckout();
    const tap = Promise.withResolvers<void>();
    jest.mocked(secondTouch).mockReturnValueOnce(tap.promise);
    const press = checkout.placeOrder();
    await settle();
    await checkout.placeOrder();
    expect([sent().length, replace.mock.calls.length]).toEqual([1, 0]);
    tap.resolve();
    await press;
    expect(replace).toHaveBeenCalledTimes(1);
  });

  it('leads to the orders where its answer names no number', async () => {
    const { checkout, calls, alert, replace } = await openCheckout();
    calls.createMallOrder.mockResolvedValueOnce('');
    await checkout.placeOrder();
    alert.mock.lastCall[2][0].onPress();
    expect(replace.mock.calls).toEqual([['/mall/orders']]);
  });

  it.each([
    { answer: 'M1', isSwitched: false, told: ['订单已提交：请到订单中心查看订单状态'] },
    { answer: lost, isSwitched: false, told: ['订单结果待确认：请到订单中心查看订单状态'] },
    { answer: refusal, isSwitched: false, told: [] },
    { answer: 'M1', isSwitched: true, told: [] },
    { answer: lost, isSwitched: true, told: [] },
  ])('replaces no other screen: $answer, account switched $isSwitched', async ({ answer, isSwitched, told }) => {
    const { checkout, calls, leave, alert, alerts, replace, open } = await openCheckout();
    const reply = hold(calls.createMallOrder);
    const press = checkout.placeOrder();
    leave();
    if (isSwitched) announceAccountChange();
    if (typeof answer === 'string') reply.resolve(answer);
    else reply.reject(answer);
    await press;

    expect(alerts()).toEqual(told);
    alert.mock.lastCall?.[2][1].onPress();
    expect(open.mock.calls).toEqual(told.map(() => ['/mall/orders']));
    expect(replace).not.toHaveBeenCalled();
  });

  it('goes to no address that is not on show', async () => {
    const { checkout, book, calls, sent, alerts, onShow } = await openCheckout();
    calls.getMallAddresses.mockRejectedValueOnce(lost).mockRejectedValueOnce(lost);
    calls.getMallAddresses.mockResolvedValue([address(2, { detail_address: '新地址' })]);
    book.openAddressEditor(addresses[1]);
    await book.submitAddress();
    await checkout.placeOrder();
    await checkout.placeOrder();
    expect([sent(), onShow().selected?.detail_address]).toEqual([[], '新地址']);
    expect(alerts().slice(-2)).toEqual([
      '地址读取失败：订单尚未提交，请检查网络后重试',
      '收货地址已更新：请核对后再次提交订单',
    ]);

    await settle();
    await checkout.placeOrder();
    expect(sent()).toEqual([firstOrder]);
  });

  it('waits for an address action, which is about to change what is on show', async () => {
    const { checkout, book, calls, sent } = await openCheckout();
    const reply = hold(calls.setMallDefaultAddress);
    const press = book.makeDefault(addresses[0]!);
    await checkout.placeOrder();
    expect(sent()).toEqual([]);
    reply.resolve(null);
    await press;
  });
});

describe('the quote', () => {
  it('is that of the newest choice, and is not asked for the same address or an invalid one', async () => {
    const { checkout, calls, choose, sent } = await openCheckout();
    await choose(1);
    const late = hold(calls.getMallCheckoutQuote);
    await choose(0);
    await checkout.placeOrder();
    await choose(2);
    late.resolve(quote(99));
    await settle();
    expect(checkout.get()).toMatchObject({ quote: null, isQuoting: false });
    expect(calls.getMallCheckoutQuote.mock.calls.flat()).toMatchObject([{ addressId: 2 }, { addressId: 1 }]);
    expect(sent()).toEqual([]);
  });

  it('outlives a load that fails, and ignores one that was overtaken', async () => {
    const { checkout, calls, comeBack } = await openCheckout();
    const late = hold(calls.getMallCart);
    await comeBack();
    calls.getMallRegions.mockRejectedValueOnce(lost);
    await comeBack();
    late.resolve([]);
    await settle();
    expect(checkout.get()).toMatchObject({ quote: quote(10), error: '请求超时' });
    expect(checkout.page.get()).toMatchObject({ data: { lines: [{}, {}, {}] } });
  });

  it.each([
    { params: { sku_id: '7', cart_ids: '1' }, quantity: 1 },
    { params: { sku_id: ['7', '8'], quantity: 'x' }, quantity: 1 },
    { params: { sku_id: '7', quantity: '2' }, quantity: 2 },
    { params: { sku_id: '7', quantity: '3' }, quantity: null },
    { params: { sku_id: '8' }, quantity: null },
  ])('of a direct purchase with $params is for $quantity pieces', async ({ params, quantity }) => {
    const { checkout, calls } = await openCheckout({ product_id: '5', ...params });
    const asked = calls.getMallCheckoutQuote.mock.calls.flat();
    expect(asked).toEqual(quantity ? [{ addressId: 2, items: [{ sku_id: 7, quantity }] }] : []);
    expect(checkout.get().error).toBe(quantity ? '' : '当前规格库存不足，请返回商品页重新选择');
  });
});

describe('the address book', () => {
  it('saves once on a double tap, and selects what was saved', async () => {
    const { book, calls, selectedId } = await openCheckout();
    book.openAddressEditor(addresses[0]);
    await Promise.all([book.submitAddress(), book.submitAddress()]);
    expect(calls.saveMallAddress).toHaveBeenCalledTimes(1);
    expect([selectedId(), book.get().sheet]).toEqual([1, 'picker']);
  });

  it.each([
    { choice: 'none', place: null, id: 1 },
    { choice: 'another', place: 2, id: 3 },
    { choice: 'the one that was selected already', place: 1, id: 2 },
  ])('selects a new default, unless the user has chosen since: $choice', async ({ place, id }) => {
    for (const step of ['setMallDefaultAddress', 'getMallAddresses'] as const) {
      const { book, calls, choose, selectedId } = await openCheckout();
      const reply = hold<any>(calls[step]);
      const press = book.makeDefault(addresses[0]!);
      await settle();
      if (place !== null) await choose(place);
      reply.resolve(addresses);
      await press;
      expect(selectedId()).toBe(id);
    }
  });

  const saved = [address(1), address(4, { receiver_name: '收货人1' })];
  it.each([
    { what: 'was booked', listed: saved, ids: [undefined, 4] },
    { what: 'is booked late', first: addresses, listed: saved, ids: [undefined, 4] },
    { what: 'never arrived', listed: [address(1), address(4)], ids: [undefined, undefined] },
    { what: 'cannot be looked up', listed: null, ids: [undefined] },
  ])('adds an address once whose unanswered save $what', async ({ first, listed, ids }) => {
    const { book, calls } = await openCheckout();
    // Word for word one that is there already, which must not be taken for it.
    book.openAddressEditor({ ...addresses[0]!, id: '' });
    calls.saveMallAddress.mockRejectedValueOnce(lost);
    calls.getMallAddresses.mockImplementationOnce(async () => first ?? Promise.reject(lost));
    await book.submitAddress();
    const formError = first ? '请求超时' : '请求超时，可能已经生效，请核对后再试';
    expect(book.get()).toMatchObject({ sheet: 'editor', formError });

    calls.getMallAddresses.mockImplementation(async () => listed ?? Promise.reject(lost));
    book.editForm({ detail_address: '鸿福路 1 号' });
    await book.submitAddress();
    expect(calls.saveMallAddress.mock.calls.flat().map(({ id }) => id)).toEqual(ids);
    expect(book.get().sheet).toBe(listed ? 'picker' : 'editor');
  });

  it('takes no lost change of the default alone for a success', async () => {
    const { book, calls } = await openCheckout();
    book.openAddressEditor(addresses[0]);
    book.editForm({ is_default: true });
    calls.saveMallAddress.mockRejectedValueOnce(lost);
    await book.submitAddress();
    expect(book.get()).toMatchObject({ sheet: 'editor', formError: '请求超时' });
  });

  it('saves nothing for an account that has signed in since the press', async () => {
    const { book, calls } = await openCheckout();
    book.openAddressEditor(addresses[0]);
    const press = book.submitAddress();
    allowAccountSessionAccess();
    await press;
    expect(calls.saveMallAddress).not.toHaveBeenCalled();
  });

  it('brings back what was typed when a save fails after the editor was closed', async () => {
    const { book, calls } = await openCheckout();
    const reply = hold(calls.saveMallAddress);
    book.openAddressEditor(addresses[0]);
    book.editForm({ detail_address: '新地址' });
    const press = book.submitAddress();
    book.closeAddressModal();
    book.openAddressEditor();
    reply.reject(lost);
    await press;
    expect(book.get()).toMatchObject({ sheet: 'editor', formError: '请求超时', form: { detail_address: '新地址' } });
  });

  it.each([
    { removed: 1, selected: 2 },
    { removed: 3, selected: 1 },
  ])('with address 1 selected and $removed removed selects $selected', async ({ removed, selected }) => {
    const { book, calls, alert, choose, selectedId } = await openCheckout();
    await choose(0);
    calls.getMallAddresses.mockResolvedValue(addresses.filter(({ id }) => id !== removed));
    book.confirmRemoveAddress(address(removed));
    alert.mock.lastCall[2][1].onPress();
    await settle();
    expect(calls.getMallCheckoutQuote).toHaveBeenCalledTimes(3);
    expect(selectedId()).toBe(selected);
  });
});
