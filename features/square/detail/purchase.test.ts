import { allowAccountSessionAccess } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { createDeeds } from '@/core/deeds';
import { createLoader } from '@/core/loading/loader';

import { buySquareGoods, getSquareGoodsDetail } from '../api';
import { askPost } from '../post';
import { type SquareGoods, readDetail } from '../records';
import { type Payments, createPurchase } from './purchase';

jest.mock('../api');
jest.mock('@/ui/overlay/toast');
jest.mock('@/shell/access/login-prompt', () => ({}));
jest.mock('@/core/account/session', () => ({ readSession: async () => ({ loginToken: 't' }) }));

const buy = jest.mocked(buySquareGoods);
const LOCKED = readDetail({ price: 5, is_buy: 0 });
const BOUGHT = readDetail({ price: 5, is_buy: 1 });

const lost = new ApiError('请求超时');
const refusal = (text: string) => Object.assign(new ApiError(text), { businessCode: 0 });

/** A locked post on show; each reading of it brings the next of `loads`, or fails. */
async function open(loads: (SquareGoods | null)[], isOnShow = true) {
  allowAccountSessionAccess();
  const loader = createLoader<SquareGoods>();
  await loader.load('first', async () => LOCKED);
  jest.mocked(getSquareGoodsDetail).mockImplementation(async () => {
    const data = loads.shift();
    if (!data) throw lost;
    return { data };
  });
  function current() {
    const now = loader.get();
    return now.is === 'ready' ? now.data : null;
  }
  const reload = async () => ((await loader.load('refresh', () => askPost('7'))) ? current() : null);
  const payments: Payments = createDeeds(() => {});
  // Another post, which tells nothing of this one.
  payments.attend(() => null);
  return createPurchase('7', { current, reload }, payments, () => isOnShow);
}

async function payOnce(failure: Error | null, loads: (SquareGoods | null)[]) {
  buy.mockReset().mockImplementation(() => (failure ? Promise.reject(failure) : Promise.resolve({ msg: '', data: 0 })));
  const purchase = await open([LOCKED, LOCKED, ...loads]);
  await purchase.press('post');
  await Promise.all([purchase.confirm(), purchase.press('post'), purchase.confirm()]);
  expect(buy).toHaveBeenCalledTimes(1);
  return purchase;
}

test.each([
  ['a lost answer to a payment that went through', lost, [BOUGHT], ''],
  ['one that could not be looked at until now', lost, [null, BOUGHT], ''],
  ['a lost answer to one that did not', lost, [LOCKED, LOCKED], 'post'],
  ['a lost answer, and no way to look', lost, [null, null], ''],
  ['a payment whose reading failed', null, [null, BOUGHT], ''],
  ['a refusal', refusal('暂停出售'), [LOCKED, LOCKED], 'post'],
])('what the next press asks after %s', async (_, failure, loads, asking) => {
  const purchase = await payOnce(failure, loads);
  await purchase.press('post');
  expect(purchase.get()).toMatchObject({ asking, checking: '' });
});

test.each([
  ['what has been paid for on another screen or device', BOUGHT, true],
  ['a price that comes after its screen was left', LOCKED, false],
])('%s is not asked for', async (_, post, isOnShow) => {
  const purchase = await open([post], isOnShow);
  await purchase.press('post');
  expect(purchase.get()).toMatchObject({ asking: '', checking: '' });
});

test.each([
  ['was paid for on another device', BOUGHT],
  ['costs more by now', readDetail({ price: 6, is_buy: 0 })],
  ['cannot be looked at', null],
])('a question left open pays for nothing that %s', async (_, post) => {
  buy.mockReset();
  const purchase = await open([LOCKED, post]);
  await purchase.press('post');
  await purchase.confirm();
  expect(buy).not.toHaveBeenCalled();
});

test.each([
  ['余额不足', true],
  ['余额不足，请充值', false],
])('does %p offer a recharge? %p', async (text, isBalanceLow) => {
  const purchase = await payOnce(refusal(text), []);
  expect(purchase.get().isBalanceLow).toBe(isBalanceLow);
});
