import {
  getDefaultServicePrice,
  getSelectedServiceTabId,
  normalizeServicePriceList,
  normalizeSettlementDetailRows,
  normalizeSettlementPrices,
} from './service-prices';

const entry = (zhi: unknown, body = '局') => ({ zhi, body });

test.each([
  ['what cannot be paid goes', [entry(0), entry(''), entry('3x'), entry(-1), entry(5, ' '), null, entry(' 7 ')], ['7']],
  ['keys count as numbers', { money_list: { 10: entry(3), '02': entry(2), 1: entry(1) } }, ['1', '2', '3']],
  ['an array goes before an object', { money_list: { 0: entry(1) }, list: [] }, []],
])('%s', (_, source, prices) => {
  expect(normalizeServicePriceList(source).map(({ price }) => price)).toEqual(prices);
});

test("a settlement falls back on the service's own prices, as numbers", () => {
  const service = { money_list: [entry('30')] };
  expect(normalizeSettlementPrices(service, { list: [] })).toEqual([{ unit: '局', price: 30 }]);
  expect(normalizeSettlementPrices(service, [entry('8')])).toEqual([{ unit: '局', price: 8 }]);
});

test('the default is the first entry or none', () => {
  expect(getDefaultServicePrice({ 2: entry(9), 1: entry(0) })).toEqual({ unit: '局', price: '0' });
  expect(getDefaultServicePrice([entry(5, ''), entry(9)])).toBeNull();
});

test('a game that is not served gives way to the first that is', () => {
  const games = [{ id: 3 }, { id: 11, name: '甲' }, { id: 12, name: '乙' }];
  expect([' 12 ', 3].map((id) => getSelectedServiceTabId(games, id))).toEqual(['12', '11']);
  expect(getSelectedServiceTabId(null, ' 4 ')).toBe('4');
});

test('a summary keeps a 0 and drops what is blank', () => {
  expect(normalizeSettlementDetailRows([['单数', 0], ['段位', ' '], null])).toEqual([{ label: '单数', value: '0' }]);
});
