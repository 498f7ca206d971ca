/*
 * Pins how readTime tells seconds from milliseconds and what it rejects, and how a moment is read
 * in UTC+8.
 */
import { beijingClockText, beijingDateText, beijingFields, readTime } from './time';

it.each([
  [1_800_000_000, 1_800_000_000_000],
  ['1800000000000', 1_800_000_000_000],
  ...[0, -1, null, true, '明天', 1e20].map((none) => [none, undefined]),
])('reads %j as the time %j', (value, time) => expect(readTime(value)?.getTime()).toBe(time));

it('begins the day, the week and the year at midnight in UTC+8', () => {
  // Eight hours on, this is 00:05:09 on Sunday, 1 January 2023, so year, month, day, weekday and
  // hour all differ from UTC.
  const date = new Date('2022-12-31T16:05:09Z');
  expect(beijingFields(date)).toEqual({ year: 2023, month: 1, day: 1, weekday: 0, hour: 0, minute: 5, second: 9 });
  expect([beijingDateText(date), beijingClockText(date)]).toEqual(['2023-01-01', '00:05']);
});
