import { formatTournamentDate, formatTournamentDateTime } from './tournament-dates';

const seconds = new Date(2026, 2, 5, 9, 7).getTime() / 1000;

it.each([
  [seconds, '2026.03.05', '2026.03.05 09:07'],
  [String(seconds), '2026.03.05', '2026.03.05 09:07'],
  [seconds * 1000, '2026.03.05', '2026.03.05 09:07'],
  ['三月上旬', '三月上旬', '三月上旬'],
  [undefined, '', ''],
  [null, '', ''],
  ['', '', ''],
  [0, '', ''],
  [-1, '', ''],
])('writes %p as %p, or with its clock as %p', (time, date, dateTime) => {
  expect([formatTournamentDate(time), formatTournamentDateTime(time)]).toEqual([date, dateTime]);
});
