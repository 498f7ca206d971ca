/*
 * Tests a purchase run through real deeds against a fake shop whose balance each test can move.
 * They check how a press ends when the answer is lost, other spending interferes, the service
 * refuses or the price has changed.
 */
import { createAccountSessionGuard } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { createDeeds } from '@/core/deeds';

import { normalizeOutfitItem } from '../records';
import { createPurchase } from './purchase';

const FRAME = normalizeOutfitItem({ id: 3, money: 100 });

function open() {
  const account = createAccountSessionGuard();
  account.allowAccountSessionAccess();
  const deeds = createDeeds<'buy'>(() => {}, { account });
  const purchase = createPurchase();
  const shop = { balance: 500, ware: FRAME };
  const means = {
    readBalance: jest.fn(async () => shop.balance),
    findWare: async () => shop.ware,
    send: jest.fn(async () => void (shop.balance -= shop.ware.money)),
    showPrice: jest.fn(),
  };
  const buy = async () => {
    const end = await deeds.run('buy', purchase(FRAME, means));
    return end && [end.is, end.text];
  };
  return { ...means, shop, buy };
}

const LOST = new ApiError('网络请求失败');

it('pays once where answer and balance were both lost, and tells it at the next press', async () => {
  const { shop, readBalance, send, buy } = open();
  // The money goes, then both the answer and the next balance reading fail. The second press reads
  // 400 where 500 was noted, and as the difference is the price of 100, it ends as done without
  // sending again.
  send.mockImplementationOnce(async () => {
    shop.balance -= 100;
    readBalance.mockRejectedValueOnce(LOST);
    throw LOST;
  });
  expect(await buy()).toEqual(['unknown', '网络请求失败，可能已经生效，请核对后再试']);
  expect(await buy()).toEqual(['done', '购买成功']);
  expect([send.mock.calls.length, shop.balance]).toEqual([1, 400]);
});

// At a price of 100, a balance lower by 30 or 130 proves nothing either way, so the doubt is told.
// A difference of 0 proves that nothing was paid, and the text drops the doubt.
it.each([
  ['takes no other spending for this one', 30, '网络请求失败，可能已经生效，请核对后再试'],
  ['calls nothing a failure that was paid beside another spending', 130, '网络请求失败，可能已经生效，请核对后再试'],
  ['knows by an untouched balance that nothing was paid', 0, '网络请求失败'],
])('%s', async (_, spent, text) => {
  const { shop, send, buy } = open();
  send.mockImplementationOnce(async () => {
    shop.balance -= spent;
    throw LOST;
  });
  expect(await buy()).toEqual(['unknown', text]);
});

it('takes no earlier purchase for one that the service refused to begin', async () => {
  const { readBalance, buy } = open();
  expect(await buy()).toEqual(['done', '购买成功']);
  // This fails the preparation of the second purchase. Were the balance noted for the first one
  // still kept, its 100 spent would pass for payment of this one.
  readBalance.mockRejectedValueOnce(Object.assign(new ApiError('服务繁忙'), { businessCode: 0 }));
  expect(await buy()).toEqual(['refused', '服务繁忙']);
});

it('pays no price that was not on show', async () => {
  const { shop, send, showPrice, buy } = open();
  shop.ware = { ...FRAME, money: 180 };
  expect(await buy()).toEqual(['refused', '价格已更新，请核对后再购买']);
  expect([send.mock.calls, showPrice.mock.calls]).toEqual([[], [[shop.ware]]]);
});
