import { ApiError } from '@/core/api/api-error';

import { buySquareGoods } from '../api';
import { type SquareGoods, readGoods } from '../records';
import { createPurchase } from './purchase';

jest.mock('../api');
jest.mock('@/ui/overlay/toast');
jest.mock('./viewer', () => ({ requireViewer: async () => ({ token: 't', tell() {} }) }));

const buy = jest.mocked(buySquareGoods);
const LOCKED = readGoods({ price: 5, is_buy: 0 });
const BOUGHT = readGoods({ price: 5, is_buy: 1 });

const refusal = (text: string) => Object.assign(new ApiError(text), { businessCode: 0 });

/** `loads` is what one reload after the other brings; null where it fails. */
async function payOnce(failure: Error | null, loads: (SquareGoods | null)[]) {
  let post = LOCKED;
  const reload = async () => {
    const loaded = loads.shift() ?? null;
    post = loaded ?? post;
    return loaded;
  };
  buy.mockReset().mockImplementation(() => (failure ? Promise.reject(failure) : Promise.resolve({ msg: '', data: 0 })));
  const purchase = createPurchase('7', { current: () => post, reload });
  await purchase.press('post');
  await Promise.all([purchase.confirm(), purchase.press('post'), purchase.confirm()]);
  expect(buy).toHaveBeenCalledTimes(1);
  return purchase;
}

const lost = new ApiError('请求超时');

test.each([
  ['a lost answer to a payment that went through', lost, [BOUGHT], ''],
  ['a lost answer to one that did not', lost, [LOCKED], 'post'],
  ['a lost answer, and no way to look', lost, [null], ''],
  ['a payment whose reload failed', null, [null, BOUGHT], ''],
  ['a refusal, which needs no look', refusal('暂停出售'), [], 'post'],
])('what the next press asks after %s', async (_, failure, loads, asking) => {
  const purchase = await payOnce(failure, loads);
  await purchase.press('post');
  expect(purchase.get()).toMatchObject({ asking, purchasingLockType: '' });
});

test.each([
  ['余额不足', true],
  ['余额不足，请充值', false],
])('does %p offer a recharge? %p', async (text, isBalanceLow) => {
  const purchase = await payOnce(refusal(text), []);
  expect(purchase.get().isBalanceLow).toBe(isBalanceLow);
});
