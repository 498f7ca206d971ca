import assert from 'node:assert/strict';
import { test } from 'node:test';

import { Hono } from 'hono';

import { type Asked, Refusal, Said, createCalls } from './calls.ts';

function open() {
  const app = new Hono();
  const calls = createCalls(app, { byToken: (token) => (token ? { id: 1 } : null) });
  const send = (path: string, body: object = {}) =>
    app.request(path, {
      method: 'POST',
      headers: { token: 'mine' },
      body: body instanceof FormData || body instanceof Blob ? body : JSON.stringify(body),
    });
  const post = async (path: string, body?: object) => (await (await send(path, body)).json()) as Asked;
  return { calls, send, post };
}

const refuse = (code?: number) => () => {
  throw new Refusal('不行', code);
};

for (const [what, success, answer, reply] of [
  ['data', undefined, () => 7, { code: 1, msg: 'ok', data: 7 }],
  ['a number as its message', 200, () => new Said(0), { code: 200, msg: 0, data: {} }],
  ['a plain refusal', 200, refuse(), { code: 0, msg: '不行', data: null }],
  ['a refusal with its code', 200, refuse(62002), { code: 62002, msg: '不行', data: null }],
] as const) {
  test(`the envelope carries ${what}`, async () => {
    const { calls, post } = open();
    calls.family({ success }).signedIn.post('/call', answer);
    assert.deepEqual(await post('/call'), reply);
  });
}

test('a repeated request is done once, unless its family wants to see it', async () => {
  for (const [handlesRepeats, second] of [
    [false, 1],
    [true, 2],
  ] as const) {
    const { calls, post } = open();
    let draws = 0;
    calls.family({ handlesRepeats }).signedIn.post('/draw', () => (draws += 1));
    await post('/draw', { request_id: 'a' });
    assert.equal((await post('/draw', { request_id: 'a' })).data, second);
  }
});

test('path, query and body are handed on, and nothing overrules the path', async () => {
  const { calls, post } = open();
  calls.signedIn.post('/orders/:id/cancel', (asked) => asked);
  const { data } = await post('/orders/7/cancel?id=8&page=2', { id: 9, reason: '买错了' });
  assert.deepEqual(data, { id: '7', page: '2', reason: '买错了' });
});

test('a form may come in, and a file go out, but no form of a million fields or letters', async () => {
  const { calls, send } = open();
  calls.signedIn.post('/papers', ({ file }) => new Response((file as File) ?? 'none'));
  const form = new FormData();
  form.append('file', new File(['licence'], 'paper.pdf'));
  assert.equal(await (await send('/papers', form)).text(), 'licence');
  const named = new FormData();
  named.append('file', new File(['licence'], 'x'.repeat(5000)));
  for (let field = 0; field < 10; field += 1) form.append('field', '');
  const large = await new Response(form).blob();
  const disguised = new Blob([large], { type: large.type.replace('boundary', 'xboundary=none; boundary') });
  for (const body of [form, disguised, named]) assert.equal(await (await send('/papers', body)).text(), 'none');
});

test('a form with an endless boundary keeps nobody waiting', async () => {
  const { calls, send } = open();
  calls.signedIn.post('/papers', () => null);
  const type = `multipart/form-data; boundary=x${'-'.repeat(15_000)}`;
  const sentAt = Date.now();
  await send('/papers', new Blob(['-'.repeat(1 << 20)], { type }));
  assert.ok(Date.now() - sentAt < 3000);
});

test('every own file of a list is kept by its path and handed out under the address of the caller', async () => {
  const { calls, post } = open();
  let kept: unknown;
  calls.open.post('/album', ({ images }) => (kept ??= images));
  const album = (origin: string) => `${origin}/uploads/a,${origin}/uploads/b,http://other/uploads/c`;
  await post('http://phone/album', { images: album('http://phone') });
  assert.equal(kept, album(''));
  assert.equal((await post('http://browser/album')).data, album('http://browser'));
});
