import { beijingDate, changeText, lineThrough, moveDate } from './figures';
import { readNetbarOwnerDashboard } from './records';

const DATE = '2026-03-08';

const ranked = (rank: number) => ({
  rank,
  player_user_id: 9,
  nickname: '',
  avatar: '',
  order_count: 1,
  paid_amount: 3,
});

const sound = () => ({
  venue_id: 7,
  date: DATE,
  timezone: 'Asia/Shanghai',
  metrics: { paid_amount: 3, share_amount: 0.45, customer_count: 1, order_count: 1 },
  hourly_trend: Array.from({ length: 24 }, (_, hour) => ({ hour, paid_amount: 0, share_amount: 0 })),
  ranking_limit: 2,
  player_ranking: [ranked(1)],
});

it('takes a day without changes and account numbers', () => {
  expect(readNetbarOwnerDashboard(sound(), 7, DATE)).toMatchObject({ metrics: sound().metrics, change_percent: {} });
});

it.each<[string, object]>([
  ['a venue id as text', { venue_id: '7' }],
  ['another day', { date: '2026-03-07' }],
  ['another zone', { timezone: 'UTC' }],
  ['an amount as text', { metrics: { ...sound().metrics, paid_amount: '3' } }],
  ['a negative count', { metrics: { ...sound().metrics, order_count: -1 } }],
  ['23 hours', { hourly_trend: sound().hourly_trend.slice(0, 23) }],
  ['hours out of order', { hourly_trend: sound().hourly_trend.reverse() }],
  ['more ranks than its limit', { player_ranking: [1, 2, 3].map(ranked) }],
  ['a skipped rank', { player_ranking: [1, 3].map(ranked) }],
  ['an empty row', { player_ranking: [null] }],
])('refuses %s', (_, change) => {
  expect(() => readNetbarOwnerDashboard({ ...sound(), ...change }, 7, DATE)).toThrow('经营统计数据不完整，请刷新重试');
});

it('counts days in UTC+8, and none beyond today', () => {
  expect(beijingDate(Date.UTC(2025, 11, 31, 16))).toBe('2026-01-01');
  expect(moveDate('2024-03-01', -1)).toBe('2024-02-29');
  expect(moveDate(beijingDate(), 1)).toBe(beijingDate());
});

it.each([
  [12.345, '较昨日 +12.3%'],
  [-5, '较昨日 -5.0%'],
  [0, '较昨日 0.0%'],
  ['3', '较昨日 —'],
])('writes a change of %p', (percent, text) => expect(changeText(percent)).toBe(text));

it('draws the peak 10 below the top, but a peak below 1 against 1', () => {
  expect(lineThrough([0, 500, 500], 164)).toMatchObject([
    { top: 51, degrees: -45 },
    { left: 82, top: 10, width: 82, degrees: 0 },
  ]);
  expect(lineThrough([0.5, 0.5], 100)).toMatchObject([{ top: 51 }]);
});
