import { ApiError } from '@/core/api/api-error';
import { createDeeds } from '@/core/deeds';
import { Refusal } from '@/core/errors';

import { getGamePriceList, getGameServiceInfo } from '../api';
import { askService } from './service-info';
import { type OrderForm, createSettlement, draftOrder, formatPrice, readCount, totalOf } from './settlement';

jest.mock('../api');

const FORM: OrderForm = { choice: null, count: 1, time: '', address: '', remark: '' };
const prices = (...amounts: number[]) => amounts.map((zhi, place) => ({ body: ['局', '小时'][place], zhi }));
const tabs = (...ids: string[]) => ids.map((id) => ({ id, name: `游戏${id}` }));

function offer(services: Record<string, object>) {
  jest.mocked(getGamePriceList).mockRejectedValue(new ApiError('请求超时'));
  jest.mocked(getGameServiceInfo).mockImplementation(async ({ gameId }) => services[gameId]);
}

async function open(services: Record<string, object>) {
  offer(services);
  const submit = jest.fn<Promise<unknown>, [unknown]>(async () => {});
  const payments = createDeeds<'pay'>(() => {});
  payments.attend(() => null);
  const settlement = createSettlement('1', { askService, submit, payments });
  await settlement.reload();
  const drawn = (form: Partial<OrderForm> = {}) => {
    const load = settlement.loader.get();
    if (load.is !== 'ready') throw new Error('No service is on show.');
    return draftOrder(load.data, { ...FORM, ...form })!;
  };
  return { settlement, submit, payments, drawn };
}

it('switches once between two services that each name only the other', async () => {
  const { settlement, drawn } = await open({
    1: { meumlist: tabs('2'), money_list: prices(10) },
    2: { meumlist: tabs('1'), money_list: prices(20) },
  });
  await settlement.reload();
  expect(drawn()).toMatchObject({ id: '2', price: 20 });
});

it('pays once for two presses, and not at all for a service that has just been left', async () => {
  const service = { meumlist: tabs('1', '2'), money_list: prices(10) };
  const { settlement, submit, drawn } = await open({ 1: service, 2: service });
  const first = drawn();
  await Promise.all([settlement.chooseService('2'), settlement.pay(first)]);
  await Promise.all([settlement.pay(drawn()), settlement.pay(drawn())]);
  expect(submit.mock.calls).toEqual([[expect.objectContaining({ id: '2' })]]);
});

it.each([
  ['1', '2'],
  ['2', '1'],
])('pays for the service chosen last when %s answers before %s', async (...order) => {
  const service = (price: number) => ({ meumlist: tabs('1', '2'), money_list: prices(price) });
  const { settlement, submit, drawn } = await open({ 1: service(10) });
  const answers = new Map<unknown, (reply: unknown) => void>();
  jest.mocked(getGameServiceInfo).mockImplementation(({ gameId }) => new Promise((send) => answers.set(gameId, send)));
  const left = drawn();
  const loads = new Map<string, Promise<unknown>>([
    ['1', settlement.reload()],
    ['2', settlement.chooseService('2')],
  ]);
  for (const id of order) {
    answers.get(id)!(service(Number(id) * 10));
    await loads.get(id);
    await settlement.pay(left);
  }
  await settlement.pay(drawn());
  expect(submit.mock.calls).toEqual([[expect.objectContaining({ id: '2', price: 20 })]]);
});

it.each([
  ['stays while it is on offer', { serviceId: '1', price: 10 }, '局'],
  ['stays at a new price', { serviceId: '1', price: 9 }, '局'],
  ['goes with its service', { serviceId: '2', price: 10 }, '小时'],
])('a chosen unit %s', async (_, choice, unit) => {
  const { drawn } = await open({ 1: { money_list: prices(10, 30) } });
  expect(drawn({ choice: { unit: '局', ...choice } }).danwei).toBe(unit);
});

it.each([
  [{}, '请填写见面地址'],
  [{ address: '光谷', time: ' ' }, '请选择预约时间'],
])('a meeting with %j is not sent', async (form, message) => {
  const { settlement, submit, drawn } = await open({ 1: { type: '1', money_list: prices(10) } });
  await settlement.pay(drawn(form));
  expect(settlement.missing.get()).toBe(message);
  expect(submit).not.toHaveBeenCalled();
});

it('takes back what it said of one service when another is chosen', async () => {
  const service = { meumlist: tabs('1', '2'), money_list: prices(10) };
  const { settlement, submit, payments, drawn } = await open({ 1: { ...service, type: '1' }, 2: service });
  await settlement.pay(drawn());
  await settlement.chooseService('2');
  expect(settlement.missing.get()).toBe('');
  submit.mockRejectedValue(new Refusal('余额不足'));
  await settlement.pay(drawn());
  await settlement.chooseService('1');
  expect(payments.get().end).toBeNull();
});

it.each([
  ['over once the buyer has looked for the order', true, null],
  ['open where the orders could not be read either', false, 'unknown'],
])('a doubt is %s', async (_, hasLine, is) => {
  const service = { type: '1', money_list: prices(10) };
  const { settlement, submit, payments, drawn } = await open({ 1: service });
  submit.mockRejectedValueOnce(new ApiError('请求超时')).mockRejectedValueOnce(new Refusal('余额不足'));
  await settlement.pay(drawn({ address: '光谷', time: '今晚八点' }));
  // Neither a refusal, a form that lacks something nor a recharge tells of the order.
  await settlement.pay(drawn({ address: '光谷', time: '今晚八点' }));
  await settlement.pay(drawn());
  await settlement.reload();
  expect(payments.get().end).toMatchObject({
    is: 'unknown',
    text: '余额不足。上次支付没有收到结果，订单可能已经提交，请到“我的订单”核对',
  });
  settlement.lookUp();
  if (!hasLine) jest.mocked(getGameServiceInfo).mockRejectedValue(new ApiError('请求超时'));
  await settlement.reload();
  expect(payments.get().end?.is ?? null).toBe(is);
});

it.each([
  [12.5, '3', 0, '37.50'],
  [20, '2', 5, '45'],
  [8.2, '15', 0, '123'],
  [10, '', 0, '10'],
  [10, '2.5', 0, '20'],
  [10, '1,000局', 0, '10000'],
])('%p × %p with a travel fee of %p is %p', async (price, count, lufei, total) => {
  const { drawn } = await open({ 1: { lufei, money_list: prices(price) } });
  expect(formatPrice(totalOf(drawn({ count: readCount(count) })))).toBe(total);
});
