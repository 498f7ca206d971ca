/*
 * Checks the lottery rules at their edges: which stored draws are refused, how a time reads in
 * UTC+8, and when a draw may be offered. Pools and points go through their readers first, so raw
 * values such as the string '11' are tested as well.
 */
import { canOfferNetbarDraw, netbarTime, parsePendingNetbarDraw } from './lottery-rules';
import { readNetbarPoints, readNetbarPool } from './records';

it.each([{ venue_id: '12' }, { request_id: 'short' }, { expected_version: 3 }, { expected_version: '' }])(
  'a stored draw with %j is malformed',
  (odd) => {
    const sound = { venue_id: 12, request_id: 'request-1', expected_version: 'v1' };
    expect(parsePendingNetbarDraw(JSON.stringify(sound), 12)).toEqual(sound);
    expect(() => parsePendingNetbarDraw(JSON.stringify({ ...sound, ...odd }), 12)).toThrow('抽奖请求记录异常');
  },
);

// 8.64e15 is the last millisecond a Date can hold, so the eight hours of UTC+8 don't fit.
it.each([
  [1, '1970-01-01 08:00:01'],
  ['1000000000000', '2001-09-09 09:46:40'],
  [0, '—'],
  [8.64e15, '—'],
])('the time %j reads %s', (value, text) => expect(netbarTime(value)).toBe(text));

// A cost of 0 is offered, but a missing cost is not.
it.each([
  [{ draw_cost: 10 }, true],
  [{ draw_cost: '11' }, false],
  [{ draw_cost: 10, paused: true }, false],
  [{ draw_cost: 0 }, true],
  [{}, false],
])('with ten points, a draw from the pool %j is offered: %s', (pool, isOffered) => {
  expect(canOfferNetbarDraw(readNetbarPool(pool), readNetbarPoints({ balance: 10 }))).toBe(isOffered);
});
