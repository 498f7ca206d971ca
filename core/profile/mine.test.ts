import { request } from '@/core/api/request';

import { getMineProfile, getMineSettings, getMineWalletInfo, getMoneyLog } from './mine';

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
])('reads %s', async (_, call: () => Promise<unknown>, data, result) => {
  answer(data);
  expect(await call()).toEqual(result);
});
