/*
 * Tests the rules around a venue's lottery, check-ins, tags and pictures, with the edges of each
 * rule as table rows. Pools and points go through the real readers first, so those cases cover
 * reader and rule together.
 */
import {
  canOfferNetbarDraw,
  netbarPrizeForm,
  netbarTime,
  parsePendingNetbarDraw,
  validateNetbarPoolDraft,
} from './lottery-rules';
import { readNetbarPoints, readNetbarPool, readNetbarVenue } from './records';
import { isNetbarPublicImageUrl, normalizeNetbarTags } from './venue-profile';

/**
 * 0.29 is chosen with care: in floating point 0.29 * 100 is 28.999999999999996, yet the draft must
 * hold exactly 29 basis points.
 */
const form = { id: 0, name: ' 鼠标 ', image: ' /a.png ', content: '无线', probability: '0.29', initialStock: '007' };

it('a draft is trimmed, counts in whole basis points, and brings a stock for new prizes only', () => {
  const prize = { name: '鼠标', image: '/a.png', content: '无线', conditions: '', probability_bp: 29 };
  expect(validateNetbarPoolDraft([form, netbarPrizeForm({ ...prize, id: 5 })])).toEqual({
    prizes: [
      { ...prize, id: 0, initial_stock: 7 },
      { ...prize, id: 5 },
    ],
  });
  expect(validateNetbarPoolDraft(Array(51).fill(form))).toEqual({ error: '奖品数量须为1～50个' });
});

it.each([
  ['content', [' ', undefined], '请补齐名称、图片和内容'],
  ['image', ['http://a.test/a.png', '//a.test/a.png', '/', '/a b.png'], '图片须为HTTPS或站内路径'],
  ['probability', ['100.5', '7.125', '.5', '5.', ' 5'], '概率须为0～100%，最多两位小数'],
  ['initialStock', ['', '-1', '9007199254740992'], '初始库存须为非负整数'],
])('a bad %s is told with its place', (field, values, text) => {
  // The bad prize stands between a sound one and an empty one. The error must name the second, so
  // checking stops at the first bad prize. 9007199254740992 is one above the largest safe integer.
  for (const value of values) {
    expect(validateNetbarPoolDraft([form, { ...form, [field]: value }, {}])).toEqual({ error: `第2个奖品${text}` });
  }
});

it.each([{ venue_id: '12' }, { request_id: 'short' }, { expected_version: 3 }, { expected_version: '' }])(
  'a stored draw with %j is malformed',
  (odd) => {
    // The sound draw is parsed first, so a later throw can only come from the one field that was
    // changed.
    const sound = { venue_id: 12, request_id: 'request-1', expected_version: 'v1' };
    expect(parsePendingNetbarDraw(JSON.stringify(sound), 12)).toEqual(sound);
    expect(() => parsePendingNetbarDraw(JSON.stringify({ ...sound, ...odd }), 12)).toThrow('抽奖请求记录异常');
  },
);

// Small values are seconds and large ones milliseconds, both shown at UTC+8: second 1 reads
// 08:00:01. 8.64e15 milliseconds is the furthest a Date reaches, and gets a dash as 0 does.
it.each([
  [1, '1970-01-01 08:00:01'],
  ['1000000000000', '2001-09-09 09:46:40'],
  [0, '—'],
  [8.64e15, '—'],
])('the time %j reads %s', (value, text) => expect(netbarTime(value)).toBe(text));

// A cost equal to the balance is still affordable. A cost of 0 is free, while a missing cost reads
// as null and offers no draw.
it.each([
  [{ draw_cost: 10 }, true],
  [{ draw_cost: '11' }, false],
  [{ draw_cost: 10, paused: true }, false],
  [{ draw_cost: 0 }, true],
  [{}, false],
])('with ten points, a draw from the pool %j is offered: %s', (pool, isOffered) => {
  expect(canOfferNetbarDraw(readNetbarPool(pool), readNetbarPoints({ balance: 10 }))).toBe(isOffered);
});

it('rewards are seven whole numbers above 0, or none', () => {
  const read = (...last: unknown[]) =>
    readNetbarPoints({ rules: { checkin_rewards: [1, 2, 3, 4, 5, 6, ...last] } }).rules.checkin_rewards;
  expect(read(7)).toHaveLength(7);
  // In turn: six days, a zero, a fraction, a text, and eight days.
  expect([read(), read(0), read(1.5), read('7'), read(7, 0)]).toEqual(Array(5).fill(null));
});

it('a count of check-ins is whole, and null counts as nobody', () => {
  const counts = ['3', null, 2.5, -1, 'many', undefined].map((today_checkin_count) => ({ today_checkin_count }));
  expect(counts.map((venue) => readNetbarVenue(venue).today_checkin_count)).toEqual([3, 0, null, null, null, null]);
});

it('tags count code points, and a bad one is told before their number', () => {
  // The emoji takes two UTF-16 units, so twenty of them have a length of 40 and still pass. The
  // ideographic space is trimmed as well, which makes the two 包间 tags one.
  const nine = Array.from('123456789');
  expect(normalizeNetbarTags(['\u3000包间', '🎮'.repeat(20), '包间 '])).toEqual(['包间', '🎮'.repeat(20)]);
  expect(() => normalizeNetbarTags(null)).toThrow('门店标签格式不正确');
  expect(() => normalizeNetbarTags(nine)).toThrow('门店标签最多8个');
  expect(() => normalizeNetbarTags([...nine, ' '])).toThrow('每个标签须为1至20字');
});

it('only a plain web address outside the private papers is public', () => {
  const addresses = [
    ' https://a.test/a.png ',
    'https://a.test/a b.png',
    'ftp://a.test/a.png',
    'https://me@a.test/a.png',
    'https://a.test/api/v1/netbar/material?id=1',
    '/a.png',
  ];
  // Spaces around an address are tolerated, but one inside it is not.
  expect(addresses.filter(isNetbarPublicImageUrl)).toEqual([addresses[0]]);
});
