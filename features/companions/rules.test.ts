import { normalizeCompanionUsers } from './card-model';
import { scaleFont } from './card-scale';
import { getSelectedGameId, normalizeIconNewGameTabs, selectGameTabs } from './games';
import {
  getDefaultServicePrice,
  getSelectedServiceTabId,
  normalizeServicePriceList,
  normalizeSettlementDetailRows,
  normalizeSettlementPrices,
} from './service-prices';

describe('cards', () => {
  test('an entry that gives no card keeps its place', () => {
    expect(normalizeCompanionUsers([null, {}, 'x'])).toMatchObject([{ id: 'companion-1', dark: '#17265B' }]);
  });

  test.each([
    [
      { dafen: '4.86', price: 0, danwei: '局', vocsen: 12.6 },
      { rating: '4.9', priceText: '0/局', voiceSeconds: 13 },
    ],
    [
      { dafen: 0, price: 30, vocsen: -3 },
      { rating: '0', priceText: '30', voiceSeconds: 0 },
    ],
    [
      { danwei: '局', vocsen: 'long' },
      { rating: '', priceText: '', voiceSeconds: 0 },
    ],
  ])('%j', (record, card) => {
    expect(normalizeCompanionUsers([record])).toMatchObject([card]);
  });

  test('sizes follow the width in half points, within bounds', () => {
    expect([scaleFont(23, 160), scaleFont(18, 120), scaleFont(18, 250)]).toEqual([20.5, 15.5, 20.5]);
  });
});

describe('game tabs', () => {
  const icon = (id: unknown, title: string, status?: unknown) => ({ id, title, status, image: 'a.png' });
  const icons = [
    icon(5, '五'),
    icon(0, '首页', 0),
    icon(7, '七', 0),
    icon(8, '全部手游'),
    icon(9, '九', '1'),
    { id: 10, title: '无图' },
  ];
  const activeOf = (tabs: { id: unknown; active: boolean }[]) => tabs.filter((tab) => tab.active).map(({ id }) => id);

  test('the first tab for all games leads, and selects no game', () => {
    const tabs = normalizeIconNewGameTabs(icons);
    expect(tabs.map(({ label }) => label)).toEqual(['全部游戏', '五', '九']);
    expect(activeOf(tabs)).toEqual([0]);
    expect(tabs.map(getSelectedGameId)).toEqual(['', '5', '9']);
  });

  test('an unknown id leaves the choice as it was', () => {
    expect(activeOf(selectGameTabs(normalizeIconNewGameTabs(icons, '9'), 44))).toEqual([9]);
  });
});

describe('prices', () => {
  const entry = (zhi: unknown, body = '局') => ({ zhi, body });

  test.each([
    [
      'what cannot be paid goes',
      [entry(0), entry(''), entry('3x'), entry(-1), entry(5, ' '), null, entry(' 7 ')],
      ['7'],
    ],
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
});
