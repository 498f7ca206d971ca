import { request } from '@/core/api/request';

import {
  applyOutfitGift,
  getFansList,
  getMineBlacklist,
  getMineEditProfile,
  getMineExperienceLog,
  getOutfitBagList,
  getOutfitShopInfo,
  purchaseOutfit,
  updateMinePassword,
  updateMineSetting,
} from './api';
import { resolveFeedbackAttachmentUrl } from './records';

jest.mock('@/core/api/request');
jest.mock('@/core/api/environment', () => ({ getApiBaseUrl: () => 'https://api.test' }));
jest.mock('@/core/account/session', () => ({ getSessionToken: async () => 'token' }));
jest.mock('@/core/account/work', () => ({ callAsAccount: (call: (token: string) => unknown) => call('token') }));

const answer = (reply: object) => jest.mocked(request).mockResolvedValue({ code: 1, ...reply });
beforeEach(() => jest.mocked(request).mockReset());

test.each([
  ['120', 120],
  ['ok', 0],
])('the message %p of the shop is a balance of %p', async (msg, money) => {
  answer({ msg, data: [] });
  expect(await getOutfitShopInfo()).toEqual({ categories: [], money });
});

test('a list of outfits is found inside a page too', async () => {
  answer({ data: { data: [{ id: 4, type: '2' }] } });
  expect(await getOutfitBagList({ type: 2 })).toMatchObject([{ id: 4, type: 2, money: 0, image: '' }]);
});

test.each([
  [
    'levels',
    getMineExperienceLog,
    { data: [{ id: 1, exp: -5 }], current_page: '0' },
    { page: 3, lastPage: 1, rows: [{ id: '1', event_name: '经验奖励', exp: 0 }] },
  ],
  [
    'fans',
    getFansList,
    { data: [{ id: 1, avatar: ' ' }], last_page: '4' },
    { page: 3, lastPage: 4, rows: [{ id: '1', avatar: '' }] },
  ],
  ['blocked people without a list', getMineBlacklist, { data: null }, { page: 3, rows: [] }],
])('reads a page of %s', async (_, getPage, data, page) => {
  answer({ data });
  expect(await getPage({ page: 3 })).toMatchObject(page);
});

test.each([
  ['等级明细数据格式异常', () => getMineExperienceLog({ page: 1 })],
  ['粉丝列表加载失败', () => getFansList({ page: 1 })],
  ['资料加载失败', getMineEditProfile],
])('a success without its record is a failure: %s', async (text, call) => {
  answer({ data: null });
  await expect(call()).rejects.toThrow(text);
});

test.each([
  [true, 1],
  ['1', 1],
  ['0', 0],
  [0, 0],
])('switches a setting of %j with key %d', async (value, key) => {
  answer({});
  await updateMineSetting({ type: ' is_tuisong ', value });
  expect(jest.mocked(request).mock.lastCall?.[1]).toMatchObject({ query: { type: 'is_tuisong', key }, body: {} });
});

test.each([
  ['请选择要购买的装扮', () => purchaseOutfit({ id: 0 })],
  ['请选择要使用的装扮', () => applyOutfitGift({ type: 2 })],
  ['设置项缺失', () => updateMineSetting({ type: ' ', value: 1 })],
  ['请输入新密码', () => updateMinePassword({ password: ' ' })],
])('sends nothing blank: %s', async (text, call) => {
  await expect(call()).rejects.toThrow(text);
  expect(request).not.toHaveBeenCalled();
});

test.each([
  ['uploads/a.png', 'https://api.test/uploads/a.png'],
  ['/uploads/a.png', 'https://api.test/uploads/a.png'],
  ['HTTP://files.test/a.png', 'HTTP://files.test/a.png'],
  ['', ''],
])('the attachment "%s" is shown from "%s"', (path, address) =>
  expect(resolveFeedbackAttachmentUrl(path)).toBe(address),
);
