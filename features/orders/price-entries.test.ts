import { filterPrice, hasPrice, matchPrices } from './price-entries';

const units = [{ body: '局', zhi: 5 }, { body: '小时' }];
const swapped = [
  { body: '小时', zhi: 60 },
  { body: '局', zhi: '20' },
];

it.each([
  ['by the unit, in whatever order', units, swapped, ['20', 60]],
  ['by the place, where the unit was renamed', units, [{ body: '场', zhi: 8 }], [8, undefined]],
  ["the unit's own, without an earlier one", units, null, [5, undefined]],
  ['in lists that come as text or as an object', JSON.stringify(units), { ...swapped }, ['20', 60]],
  ['for bare units', '局, 小时,', swapped, ['20', 60]],
])('finds a price %s', (_, offered, earlier, prices) => {
  const rows = matchPrices(offered, earlier);
  expect(rows.map(({ body }) => body)).toEqual(['局', '小时']);
  expect(rows.map(({ zhi }) => zhi)).toEqual(prices);
});

it.each([
  ['1.2.3', '1.23', true],
  ['-5', '5', true],
  ['0', '0', true],
  ['.', '.', false],
  ['abc', '', false],
])('takes %p as %p', (typed, zhi, isPrice) => {
  expect(filterPrice(typed)).toBe(zhi);
  expect(hasPrice({ body: '局', zhi })).toBe(isPrice);
});
