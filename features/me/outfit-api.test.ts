/*
 * Tests the outfit calls against a mocked request: how the message of a shop reply becomes the
 * balance, how rows are dug out of a nested reply, and that a missing id stops an order before
 * anything is sent.
 */
import { request } from '@/core/api/request';

import { applyOutfitGift, getOutfitBagList, getOutfitShopInfo, purchaseOutfit } from './outfit-api';

jest.mock('@/core/api/request');
/**
 * Every reply gets code 1 unless it brings its own, so a test names only the fields it is about.
 */
const answer = (reply: object) => jest.mocked(request).mockResolvedValue({ code: 1, ...reply });
beforeEach(() => jest.mocked(request).mockReset());

test.each([
  ['120', 120],
  ['ok', 0],
])('the message %p of the shop is a balance of %p', async (msg, money) => {
  answer({ msg, data: [] });
  expect(await getOutfitShopInfo({ token: 't' })).toEqual({ categories: [], money });
});

test('a list is found inside a page too', async () => {
  answer({ data: { data: [{ id: 4, type: '2' }] } });
  expect(await getOutfitBagList({ type: 2, token: 't' })).toMatchObject([{ id: 4, type: 2, money: 0, image: '' }]);
});

test('nothing is bought or used without an id', async () => {
  await expect(purchaseOutfit({ id: 0 })).rejects.toThrow('请选择要购买的装扮');
  await expect(applyOutfitGift({ type: 2 })).rejects.toThrow('请选择要使用的装扮');
  expect(request).not.toHaveBeenCalled();
});
