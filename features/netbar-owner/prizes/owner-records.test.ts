import { type RecordMode, readNetbarOwnerRecords } from './owner-records';

const PRIZE = { id: 1, name: '咖啡', content: '一杯', conditions: '' };
const WON = {
  draw_id: 1,
  venue_id: 7,
  outcome: 'won',
  status: 'valid',
  cost: 10,
  prize: { ...PRIZE, image: '' },
  created_at: 1,
  expires_at: 2,
  redeemed_at: 0,
};
const THANKS = { ...WON, draw_id: 2, outcome: 'thanks', status: 'thanks' };
const PAGE = { venue_id: 7, page: 1, page_size: 20, total: 2, items: [WON, THANKS] };

const withRecord = (changes: object) => ({ items: [{ ...WON, ...changes }] });

test('only a winning record keeps its prize', () => {
  expect(readNetbarOwnerRecords(PAGE, 7, 1, 'draws').items.map(({ prize }) => prize)).toEqual([PRIZE, null]);
});

test.each<[object, RecordMode, string]>([
  [{ page_size: 10, items: [] }, 'draws', '响应不一致'],
  [{ venue_id: '7' }, 'draws', '响应不一致'],
  [{ page: 2 }, 'draws', '响应不一致'],
  [{ total: -1 }, 'draws', '响应不一致'],
  [{ items: [WON, WON] }, 'draws', '范围不一致'],
  [{ items: [null] }, 'draws', '范围不一致'],
  [{}, 'winnings', '范围不一致'],
  [withRecord({}), 'redemptions', '范围不一致'],
  [withRecord({ status: 'thanks' }), 'draws', '范围不一致'],
  [withRecord({ venue_id: 8 }), 'draws', '范围不一致'],
  [withRecord({ cost: 1.5, prize: null }), 'draws', '数值异常'],
  [withRecord({ created_at: -1 }), 'draws', '数值异常'],
  [withRecord({ prize: PRIZE }), 'draws', '中奖内容不完整'],
])('%j in the mode %s is refused: %s', (changes, mode, text) => {
  expect(() => readNetbarOwnerRecords({ ...PAGE, ...changes }, 7, 1, mode)).toThrow(text);
});
