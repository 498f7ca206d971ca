import { allowAccountSessionAccess } from '@/core/account/guard';

import { getNetbarAds, getNetbarDrawRecords, getNetbarVenues, submitNetbarOrder } from './api';

jest.mock('@/core/api/environment', () => ({ getApiBaseUrl: () => 'https://api.test' }));
jest.mock('@/core/account/session', () => ({ readSession: async () => ({ loginToken: 'token', userId: 1 }) }));

const fetched = jest.spyOn(globalThis, 'fetch');
const answer = (body: string, status = 200) => fetched.mockImplementation(async () => new Response(body, { status }));

beforeEach(() => {
  allowAccountSessionAccess();
  fetched.mockReset();
  answer('{"code":200}');
});

it.each([
  ['{"code":"200"}', 200, '网吧业务处理失败', '200'],
  ['{"code":1,"msg":"不行"}', 200, '不行', 1],
  ['{"code":62003,"msg":"不行"}', 500, '不行', undefined],
  ['{broken', 200, '网吧业务处理失败', undefined],
])('%s under status %i is a failure', async (body, status, message, code) => {
  answer(body, status);
  const error = await getNetbarAds().catch((failure) => failure);
  expect([error.message, error.businessCode]).toEqual([message, code]);
});

it('sends and delivers nothing across a change of account', async () => {
  const unsent = getNetbarAds();
  allowAccountSessionAccess();
  await expect(unsent).rejects.toThrow('请先登录 Talvo 电竞');
  expect(fetched).not.toHaveBeenCalled();

  fetched.mockImplementation(async () => {
    allowAccountSessionAccess();
    return new Response('{"code":200}');
  });
  await expect(getNetbarAds()).rejects.toThrow('登录状态已变化，请重新进入');
});

it('sends empty region codes, but no empty venue', async () => {
  await getNetbarVenues(2);
  await getNetbarDrawRecords(null);
  expect(fetched.mock.calls.map(([url]) => url)).toEqual([
    'https://api.test/api/v4/netbar/venues?page=2&province_code=&city_code=&district_code=',
    'https://api.test/api/v1/netbar/lottery/records?page=1&mode=all',
  ]);
});

it('an order names its venue by a whole number', async () => {
  for (const netbar_id of ['0', 'abc', '1.5']) {
    await expect(submitNetbarOrder({ netbar_id, type: 1 })).rejects.toThrow('网吧来源无效');
  }
  await submitNetbarOrder({ netbar_id: '12', type: '1', num: 2 });
  expect(fetched.mock.calls).toMatchObject([
    ['https://api.test/api/v1/netbar/order/offline', { body: '{"num":2,"type":"1","netbar_id":12}' }],
  ]);
});
