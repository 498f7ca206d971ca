import { type RequestOptions, api, request } from './request';

jest.mock('./environment', () => ({ getApiBaseUrl: () => 'https://api.test' }));

type Sent = { url: string; method: string; headers: Headers; body?: Uint8Array | string };

const json = { headers: { 'Content-Type': 'application/json; charset=utf-8' } };
const fetched = jest.spyOn(globalThis, 'fetch');

const answer = (body: BodyInit | null, init: ResponseInit = json) =>
  fetched.mockImplementation(async () => new Response(body, init));

async function send(path: string, options?: RequestOptions): Promise<Sent> {
  answer('{}');
  await request(path, options);
  const [url, init] = fetched.mock.lastCall as [string, Omit<Sent, 'url'>];
  return { url, ...init };
}

it('joins address and query, leaving out only what is absent', async () => {
  const query = { page: 1, keyword: null, city: undefined, status: '', flag: false, ids: [1, 2], old: 'b c' };
  const { url } = await send('list?old=a', { query });
  expect(url).toBe('https://api.test/list?old=b+c&page=1&status=&flag=false&ids=1%2C2');
});

it('lets the headers of the caller win', async () => {
  const plain = await send('/a', { body: { a: undefined, b: null }, token: 't' });
  expect(plain.body).toBe('{"b":null}');
  expect(Object.fromEntries(plain.headers)).toEqual({
    accept: 'application/json',
    'content-type': 'application/json',
    token: 't',
  });
  const own = await send('/a', {
    body: {},
    token: 't',
    headers: { 'Content-Type': 'text/x', token: 'mine' },
  });
  expect(Object.fromEntries(own.headers)).toMatchObject({ 'content-type': 'text/x', token: 'mine' });
});

it('sends a text as it is, without a type', async () => {
  const { body, headers } = await send('/a', { body: '{"a":1}' });
  expect(new TextDecoder().decode(body as Uint8Array)).toBe('{"a":1}');
  expect(headers.has('Content-Type')).toBe(false);
});

it.each([
  ['a broken JSON reply', '{"code":', json, null],
  ['a page', '<p>', { headers: { 'Content-Type': 'text/html' } }, '<p>'],
  ['JSON that calls itself text', '{"code":1}', { headers: { 'Content-Type': 'text/plain' } }, { code: 1 }],
])('resolves with %s', async (_what, body, init, reply) => {
  answer(body, init);
  expect(await api.get('/a')).toEqual(reply);
});

it.each([
  ['{"data":{"msg":" 余额不足 "},"msg":"no"}', '余额不足'],
  ['{"msg":"OK","message":"稍后再试"}', '稍后再试'],
  ['{"msg":"Malformed UTF-8 characters"}', '请求失败，状态码 500'],
  ['<p>', '请求失败，状态码 500'],
])('words a refusal %s', async (body, message) => {
  answer(body, { ...json, status: 500 });
  await expect(api.post('/a')).rejects.toMatchObject({ name: 'ApiError', message });
});

describe('a reply that does not come to its end', () => {
  /** Begins a good reply and stops; a phone's own error for an abort says nothing of it. */
  const stall = () =>
    fetched.mockImplementation(async (_url, init) => {
      const body = new ReadableStream({
        start: (stream) => {
          stream.enqueue(new TextEncoder().encode('{"code":1'));
          init?.signal?.addEventListener('abort', () => stream.error(new Error('cancelled')));
        },
      });
      return new Response(body, json);
    });

  it('times out with its body unread', async () => {
    stall();
    await expect(api.get('/a', { timeoutMs: 20 })).rejects.toThrow('请求超时');
  });

  it('ends with the signal of the caller, also one that fired before', async () => {
    stall();
    const caller = new AbortController();
    setTimeout(() => caller.abort(), 20);
    await expect(api.get('/a', { signal: caller.signal })).rejects.toThrow('请求超时');
    fetched.mockImplementation(async (_url, init) => Promise.reject(init?.signal?.aborted ? 'gone' : 'asked'));
    await expect(api.get('/a', { signal: caller.signal })).rejects.toThrow('请求超时');
  });

  it('tells a lost connection from a broken reply', async () => {
    const lost = new ReadableStream({ start: (stream) => stream.error(new Error('reset')) });
    answer(lost);
    await expect(api.get('/a')).rejects.toThrow('网络请求失败');
  });
});
