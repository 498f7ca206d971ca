import { readTeamDetail } from '@/features/tournaments/records';

import { auditStateOf, formatMemberCounter, isTimestampExpired, recordLineOf } from './rules';

test.each([
  ['captain', { member_count: 5, member_limit: '5' }, 'ready'],
  ['captain', { member_count: 4, member_limit: 5 }, null],
  ['captain', {}, null],
  ['captain', { member_count: 5, member_limit: 5, audit_status: '1' }, 'audited'],
  ['member', { member_count: 5, member_limit: 5, audit_status: 1 }, null],
])('the audit for a %s of %j is %s', (current_user_role, team, state) => {
  expect(auditStateOf(readTeamDetail({ current_user_role, team }))).toBe(state);
});

test.each([
  [{ team: { member_count: 0, member_limit: 5 }, members: [{}] }, '0/5'],
  [{ team: { member_count: 3 }, members: [{}, {}] }, '2'],
  [{}, '0/0'],
])('the members of %j count %s', (detail, counter) => {
  expect(formatMemberCounter(readTeamDetail(detail))).toBe(counter);
});

test.each([
  [{}, ['暂无战绩数据']],
  [{ level_name: '星耀', mmr: 0, kd: null }, ['星耀', 'MMR 0']],
  [{ role_name: '打野' }, []],
])('the game record %j reads %j', (game_record, line) => {
  expect(readTeamDetail({ members: [{ game_record }] }).members.map(recordLineOf)).toEqual([line]);
});

test('only a known end in the past closes the signup', () => {
  const ends = [null, 0, 'soon', Date.now() + 60_000, 1_700_000_000, 1_700_000_000_000];
  expect(ends.map(isTimestampExpired)).toEqual([false, false, false, false, true, true]);
});
