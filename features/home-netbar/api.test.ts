import { allowAccountSessionAccess } from '@/core/account/guard';

import { getNetbarAds, getNetbarDrawRecords, getNetbarVenues, submitNetbarOrder } from './api';
import { readNetbarMaterial, uploadNetbarMaterial } from './materials';

jest.mock('@/core/api/environment', () => ({ getApiBaseUrl: () => 'https://api.test' }));
jest.mock('@/core/account/session', () => ({ getSessionToken: async () => 'token' }));
jest.mock('@/core/platform/upload-part', () => ({ createFetchPart: async () => new Blob(['x']) }));

const fetched = jest.spyOn(globalThis, 'fetch');
const answer = (body: string, type = 'application/json', status = 200) =>
  fetched.mockImplementation(async () => new Response(body, { status, headers: { 'Content-Type': type } }));

const upload = (size = 10_485_760) => uploadNetbarMaterial({ uri: 'file:///a.png', size }, 'license');
const read = () => readNetbarMaterial(1);

beforeEach(() => {
  allowAccountSessionAccess();
  fetched.mockReset();
  answer('{"code":200,"data":{"id":1,"kind":"license"}}');
});
afterEach(() => jest.useRealTimers());

it.each([
  ['{"code":"200"}', 200, '网吧业务处理失败', '200'],
  ['{"code":1,"msg":"不行"}', 200, '不行', 1],
  ['{"code":62003,"msg":"不行"}', 500, '不行', undefined],
  ['{broken', 200, '网吧业务处理失败', undefined],
])('%s under status %i is a failure', async (body, status, message, code) => {
  answer(body, 'application/json', status);
  const error = await getNetbarAds().catch((failure) => failure);
  expect([error.message, error.businessCode]).toEqual([message, code]);
});

it.each([getNetbarAds, upload, read])('nothing is sent or delivered across a change of account (%#)', async (call) => {
  const unsent = call();
  allowAccountSessionAccess();
  await expect(unsent).rejects.toThrow('请先登录 Talvo 电竞');
  expect(fetched).not.toHaveBeenCalled();

  fetched.mockImplementation(async () => {
    allowAccountSessionAccess();
    return new Response('{"code":200}', { headers: { 'Content-Type': 'image/png' } });
  });
  await expect(call()).rejects.toThrow('登录状态已变化，请重新进入');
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

it.each([
  ['材料不能超过10MB', () => upload(10_485_761), '', undefined],
  ['材料上传失败', upload, '<html>', 'text/html'],
  ['材料上传结果不完整，请重试', upload, '{"code":200,"data":{"id":1,"kind":"authorization"}}', undefined],
  ['不是你的', read, '{"msg":"不是你的"}', 'application/json; charset=utf-8'],
  ['无法查看此材料', read, '{broken', undefined],
  ['材料读取失败', read, '<html>', 'text/html'],
])('a material fails with "%s"', async (text, call, body, type) => {
  answer(body, type);
  await expect(call()).rejects.toThrow(text);
});

it.each([upload, read])('a material has 45 seconds (%#)', async (call) => {
  jest.useFakeTimers({ now: 0 });
  fetched.mockImplementation((_, init) => new Promise((__, fail) => init?.signal?.addEventListener('abort', fail)));
  const ended = call().catch((error: Error) => [error.message, Date.now()]);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(await ended).toEqual(['请求超时', 45_000]);
});
