import type { ApiError } from './api-error';
import { ensureSuccess, parseJson, readPayloadError } from './envelope';

it('leaves a letter its accents, but not thousands', () => {
  const told = { data: [{ name: 'ที่' + '\u0301'.repeat(99) }] };
  expect(parseJson(JSON.stringify(told))).toEqual({ data: [{ name: 'ที่' + '\u0301'.repeat(6) }] });
});

it.each([1, 200, '1', '200'])('takes code %p for a success', (code) => {
  expect(ensureSuccess({ code, data: 'x' }, '失败')).toBe('x');
});

it.each([{ code: 0 }, { code: '0' }, { code: true }, {}, [], '<p>', null, undefined])(
  'takes %p for a failure',
  (reply) => {
    expect(() => ensureSuccess(reply, '失败')).toThrow('失败');
  },
);

it.each([
  [{ code: 0 }, 0],
  [{ code: '62009' }, '62009'],
  [{ code: null }, undefined],
  ['<p>', undefined],
])('tells by its code whether %j is a refusal', async (reply, businessCode) => {
  const error = await (async () => ensureSuccess(reply, '失败'))().catch((thrown: unknown) => thrown);
  expect((error as ApiError).businessCode).toBe(businessCode);
});

it.each([
  [{ msg: 'outer', data: { msg: ' inner ' } }, 'inner'],
  [{ msg: ' outer ', data: { msg: 'ok' } }, 'outer'],
  [{ msg: 'OK', message: 'unread' }, '失败'],
  [{ msg: 'x', data: { msg: 'Text is POSSIBLY incorrectly encoded' } }, 'x'],
])('words %j', (reply, message) => {
  expect(readPayloadError(reply, '失败')).toBe(message);
});
