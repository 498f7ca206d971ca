import { normalizeCompanionUsers } from './card-model';
import { scaleFont } from './card-scale';
import { getSelectedGameId, normalizeIconNewGameTabs, selectGameTabs } from './games';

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
