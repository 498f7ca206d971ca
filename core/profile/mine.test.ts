import { request } from '@/core/api/request';

import {
  getFollowList,
  getMineExperienceLog,
  getMineProfile,
  getMineSettings,
  getMineWalletInfo,
  getMoneyLog,
  updateMinePassword,
  updateMineSetting,
} from './mine';

jest.mock('@/core/api/request');
jest.mock('@/core/account/session', () => ({ getSessionToken: async () => 'stored' }));

const sent = jest.mocked(request);
const answer = (data: unknown) => sent.mockResolvedValueOnce({ code: 1, msg: 'ok', data });

beforeEach(() => sent.mockReset());

it.each([
  [undefined, 'stored'],
  [{ token: null }, 'stored'],
  [{ token: 'given' }, 'given'],
  [{ token: '' }, ''],
])('calls with %j as the account of "%s"', async (options, token) => {
  answer({ mobile: '138' });
  expect(await getMineSettings(options)).toEqual({ mobile: '138' });
  expect(sent).toHaveBeenCalledWith('/api/user/setindex', { method: 'POST', body: {}, token });
});

it('tells why the service refused, and never a bare "ok"', async () => {
  sent.mockResolvedValueOnce({ code: 0, msg: '请先登录' }).mockResolvedValueOnce({ code: 0, msg: 'ok' });
  await expect(getMineProfile()).rejects.toThrow('请先登录');
  await expect(getMineProfile()).rejects.toThrow('个人信息加载失败');
});

it.each([
  ['a wrapped profile', getMineProfile, { userinfo: { id: 7 } }, { id: 7 }],
  ['a plain profile', getMineProfile, { id: 7 }, { id: 7 }],
  ['a plain profile beside an empty wrapper', getMineProfile, { id: 7, userinfo: [] }, { id: 7, userinfo: [] }],
  ['no wallet', getMineWalletInfo, {}, null],
  ['a bare log', getMoneyLog, [{ id: 1 }], [{ id: 1 }]],
  ['a paged log', getMoneyLog, { data: [{ id: 1 }] }, [{ id: 1 }]],
  ['a log without rows', getMoneyLog, { data: {} }, []],
  [
    'a sparse level log',
    () => getMineExperienceLog({ page: 3 }),
    { data: [{ id: 1 }], current_page: '0' },
    { data: [{ id: 1 }], total: 1, per_page: 20, current_page: 3, last_page: 1 },
  ],
  [
    'a page of follows',
    () => getFollowList({ userId: 5 }),
    { data: [{ id: 1 }], current_page: '2', last_page: 4 },
    { list: [{ id: 1 }], total: 1, perPage: 1, currentPage: 2, lastPage: 4 },
  ],
])('reads %s', async (_, call: () => Promise<unknown>, data, result) => {
  answer(data);
  expect(await call()).toEqual(result);
});

it.each([
  [getMineExperienceLog, '等级明细数据格式异常'],
  [() => getFollowList({}), '关注列表加载失败'],
])('refuses a success without rows', async (call: () => Promise<unknown>, text) => {
  answer({});
  await expect(call()).rejects.toThrow(text);
});

it.each([
  [true, 1],
  [1, 1],
  ['1', 1],
  ['0', 0],
  [0, 0],
  [false, 0],
])('switches a setting of %j with key %d', async (value, key) => {
  answer(null);
  await updateMineSetting({ type: ' is_tuisong ', value });
  expect(sent.mock.lastCall?.[1]).toMatchObject({ query: { type: 'is_tuisong', key }, body: {} });
});

it('sends no blank setting or password', async () => {
  await expect(updateMineSetting({ type: ' ', value: 1 })).rejects.toThrow('设置项缺失');
  await expect(updateMinePassword({ password: ' ' })).rejects.toThrow('请输入新密码');
  expect(sent).not.toHaveBeenCalled();
});
