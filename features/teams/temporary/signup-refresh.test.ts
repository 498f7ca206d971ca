import { consumeTournamentSignupRefresh as consume, markTournamentSignupRefresh as mark } from './signup-refresh';

test('a mark is consumed once, by number or text, and no tournament is never marked', () => {
  for (const id of [12, 12, 0, '', undefined]) mark(id);
  expect([13, '12', 12, 0, '', undefined].map(consume)).toEqual([false, true, false, false, false, false]);
});
