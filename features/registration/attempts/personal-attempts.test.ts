import { ApiError } from '@/core/api/api-error';
import type { Fields } from '@/core/api/readers';

import { samplePayment, sampleQuote, sampleRegistration, session } from '../testing/personal-samples';
import { createPersonalRegistrationStore } from './personal-attempts';

const KEY = 'talvo_personal_registration_https___api.test_7';
const INCOMPLETE = '原报名请求记录不完整，请先核对报名结果';

function open() {
  const texts = new Map<string, string>();
  const request = jest.fn();
  const set = jest.fn(async (key: string, text: string) => void texts.set(key, text));
  let ids = 0;
  const store = createPersonalRegistrationStore({
    get: async (key) => texts.get(key) ?? null,
    set,
    remove: async (key) => void texts.delete(key),
    request,
    uuid: () => `request-${++ids}`,
    environment: 'https://api.test',
  });
  /** Changes the stored record, and the attempt in it. */
  function edit(record: Fields, attempt: Fields) {
    const stored = JSON.parse(texts.get(KEY)!);
    texts.set(KEY, JSON.stringify({ ...stored, attempts: { 5: { ...stored.attempts[5], ...attempt } }, ...record }));
  }
  return {
    texts,
    request,
    set,
    store,
    edit,
    remember: (price = 120) => store.remember(session, sampleQuote({}, price), '1'),
  };
}

const refusal = (definitiveRejection: boolean) => Object.assign(new ApiError('不行'), { definitiveRejection });

it('keeps the first of two confirmations, and a read waits for it', async () => {
  const { store, texts, remember } = open();
  const [first, second, read] = await Promise.all([remember(), remember(90), store.read(session, '5')]);
  expect(first).toMatchObject({ request_id: 'request-1', amount_diamonds: 120, api_version: 4, comp_id: 1 });
  expect([second, read]).toEqual([first, first]);
  const record = { version: 1, environment: 'https://api.test', user_id: 7, attempts: { 5: first } };
  expect([...texts]).toEqual([[KEY, JSON.stringify(record)]]);
});

it('refuses what it could not read back, and carries on afterwards', async () => {
  const { store, set, remember } = open();
  await expect(store.remember(session, sampleQuote(), 'abc')).rejects.toThrow('赛事或项目编号无效');
  set.mockResolvedValueOnce(undefined);
  await expect(remember()).rejects.toThrow('报名请求保存失败，请重试');
  await expect(remember()).resolves.toMatchObject({ request_id: 'request-2' });
});

it.each<[Fields, Fields, string]>([
  [{ environment: 'https://other.test' }, {}, INCOMPLETE],
  [{ user_id: '7' }, {}, INCOMPLETE],
  [{ attempts: [] }, {}, INCOMPLETE],
  [{}, { request_id: 'request.1' }, INCOMPLETE],
  [{}, { category_id: 6 }, INCOMPLETE],
  [{}, { amount_diamonds: '120' }, '报名费用资料暂不可用'],
])('neither uses nor replaces a record with %j %j', async (record, attempt, text) => {
  const { texts, edit, remember } = open();
  await remember();
  edit(record, attempt);
  const before = [...texts];
  await expect(remember()).rejects.toThrow(text);
  expect([...texts]).toEqual(before);
});

it.each([
  ['submit', 'confirmed', sampleRegistration(), 0],
  ['submit', 'refused for good', refusal(true), 0],
  ['submit', 'refused for now', refusal(false), 1],
  ['submit', 'confirmed at another price', sampleRegistration({ payment: samplePayment({ amount_diamonds: 1 }) }), 1],
  ['resolve', 'confirmed', sampleRegistration(), 0],
  ['resolve', 'refused for good', refusal(true), 1],
  ['resolve', 'confirmed for another project', sampleRegistration({ category_id: 6 }), 1],
] as const)('%s, %s', async (operation, _, reply, keysLeft) => {
  const { store, texts, request, remember } = open();
  request.mockImplementation(() => (reply instanceof Error ? Promise.reject(reply) : reply));
  await store[operation](session, await remember()).catch(() => undefined);
  expect([texts.size, request.mock.calls.length]).toEqual([keysLeft, 1]);
});

it('settles an old attempt under version 3, and leaves a newer one in its place', async () => {
  const { store, request, edit, remember } = open();
  const { api_version: _, ...old } = await remember();
  edit({}, { request_id: 'request-newer' });
  request.mockResolvedValue(sampleRegistration());
  await store.resolve(session, old);
  expect(request).toHaveBeenCalledWith('result', { request_id: 'request-1' }, session, 3);
  await expect(store.read(session, 5)).resolves.toMatchObject({ request_id: 'request-newer' });
});
