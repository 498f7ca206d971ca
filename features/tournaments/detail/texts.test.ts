import { normalizeTournamentBootstrap } from '../records';
import { formatDateRange, formatScheduleDateParts } from './dates';
import { projectFacts, signupDaysText } from './project-card-texts';

const seconds = (...date: [number, number, number, number, number]) => new Date(...date).getTime() / 1000;
const start = seconds(2026, 5, 1, 8, 5);
const end = seconds(2026, 10, 12, 22, 0);

const project = (fields: object) => normalizeTournamentBootstrap({ categories: [fields] }).categories[0]!;

test('a range of times keeps the side that is known', () => {
  expect(formatDateRange(start, end * 1000)).toBe('2026.06.01\u00a008:05 - 2026.11.12\u00a022:00');
  expect(formatDateRange(String(start), 0)).toBe('2026.06.01\u00a008:05');
  expect(formatDateRange(undefined, null)).toBe('');
});

test('the start of a match is its day, weekday and hour, or nothing yet', () => {
  expect(formatScheduleDateParts(start)).toEqual({ dateText: '06.01', weekdayText: '周一', timeText: '08:05' });
  expect(formatScheduleDateParts(0)).toBeNull();
});

test.each([
  [{ signup_start_time: start, signup_end_time: end * 1000 }, '6.01 - 11.12'],
  [{ signup_start_time: '', signup_end_time: end }, '11.12'],
  [{ signup_start_time: 0 }, '报名时间以赛事安排为准'],
])('signup days of %j: %s', (fields, text) => expect(signupDaysText(project(fields))).toBe(text));

test.each([
  [
    { team_size: 5, signup_pricing_mode: 'per_person', signup_count: 0, signup_limit: '0' },
    '每队至少 5 人,已报名 0 人,上限 不限',
  ],
  [{ team_size: '5', signup_pricing_mode: 'legacy', signup_count: null, signup_limit: 32 }, '每队 5 人,上限 32'],
  [{ team_size: '0', type: '1' }, '个人项目'],
  [{ type: 2 }, '战队项目'],
])('facts of %j: %s', (fields, facts) => expect(String(projectFacts(project(fields)))).toBe(facts));
