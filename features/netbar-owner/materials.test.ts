/*
 * Runs the upload and the read of a material against a mocked fetch, with the session, the base
 * address and the file part replaced. The table fixes the message for each way to fail, and the
 * last test fixes the time limit.
 */
import { allowAccountSessionAccess } from '@/core/account/guard';

import { readNetbarMaterial, uploadNetbarMaterial } from './materials';

jest.mock('@/core/api/environment', () => ({ getApiBaseUrl: () => 'https://api.test' }));
jest.mock('@/core/account/session', () => ({ readSession: async () => ({ loginToken: 'token', userId: 1 }) }));
jest.mock('@/core/platform/upload-part', () => ({ createFetchPart: async () => new Blob(['x']) }));

const fetched = jest.spyOn(globalThis, 'fetch');
const answer = (body: string, type = 'application/json') =>
  fetched.mockImplementation(async () => new Response(body, { headers: { 'Content-Type': type } }));

/**
 * The default is 10 * 1024 * 1024, the largest size allowed, so one byte more is the first to be
 * refused.
 */
const upload = (size = 10_485_760) => uploadNetbarMaterial({ uri: 'file:///a.png', size }, 'license');
const read = () => readNetbarMaterial(1);

beforeEach(() => allowAccountSessionAccess());
afterEach(() => jest.useRealTimers());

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
  // This fetch never answers and rejects only when its signal aborts.
  fetched.mockImplementation((_, init) => new Promise((__, fail) => init?.signal?.addEventListener('abort', fail)));
  const ended = call().catch((error: Error) => [error.message, Date.now()]);
  // The clock runs on to 60 seconds, yet the error must be stamped 45,000.
  await jest.advanceTimersByTimeAsync(60_000);
  expect(await ended).toEqual(['请求超时', 45_000]);
});
