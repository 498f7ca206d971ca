import { render, screen } from '@testing-library/react-native';

import { readScheduleDetail } from '../records';
import { MatchRosterCard } from './match-roster-card';
import { MatchScoreCard } from './match-score-card';

const a = { id: 1, side: 'A', type: 'team', name: '白鲸' };
const b = { id: 2, side: 'B', type: 'team', name: '山雀' };

const matchWith = (schedule: object) =>
  readScheduleDetail({ schedule: { schedule_status: 2, ...schedule }, participants: { a, b }, score: { a: 1, b: 2 } });

it.each([
  [{ winner_side: 'B' }, ['负', '胜']],
  [{ winner_side: 'b' }, []],
  [{ winner_side: 'A', schedule_status: 1 }, []],
  [{ winner_side: 'A', match_type: 'bye', result_confirm_status: 1 }, ['自动晋级']],
  [{ match_type: 'bye', result_confirm_status: 0 }, []],
  [{ winner_side: 'A', result_confirm_status: '1' }, ['胜', '赛果已确认', '负']],
])('tells the result of a match once it is settled: %j', async (schedule, expected) => {
  await render(<MatchScoreCard match={matchWith(schedule)} />);
  const shown = screen.queryAllByText(/^(胜|负|自动晋级|赛果已确认)$/).map((node) => node.children[0]);
  expect(shown).toEqual(expected);
});

const note = /^本场参赛名单以/;

it.each<[object, string, boolean]>([
  [{ ...a, team: { member_users: [{ user_id: 7, nickname: '松果' }] } }, '松果', true],
  [{ ...a, team: {} }, '暂无本场参赛名单', false],
  [{ id: 0, type: 'personal', user: { user_id: 0 } }, '参赛方尚未确定', false],
  [{ id: 5, type: 'personal', user: { user_id: '5', nickname: '星野' } }, '星野', false],
])('lists who plays for a side: %j', async (side, expected, hasNote) => {
  const { participants } = readScheduleDetail({ participants: { a: side, b } });
  await render(<MatchRosterCard participants={participants} />);
  expect(screen.getByText(expected)).toBeTruthy();
  expect(screen.queryByText(note) !== null).toBe(hasNote);
});
