/*
 * Checks how the record readers treat odd input from the service: an unsound value becomes null
 * instead of a number that looks real.
 */
import { readNetbarPoints, readNetbarVenue } from './records';

it('rewards are seven whole numbers above 0, or none', () => {
  const read = (...last: unknown[]) =>
    readNetbarPoints({ rules: { checkin_rewards: [1, 2, 3, 4, 5, 6, ...last] } }).rules.checkin_rewards;
  // Six days, a zero, a fraction, a text and eight days each void the whole list.
  expect(read(7)).toHaveLength(7);
  expect([read(), read(0), read(1.5), read('7'), read(7, 0)]).toEqual(Array(5).fill(null));
});

it('a count of check-ins is whole, and null counts as nobody', () => {
  const counts = ['3', null, 2.5, -1, 'many', undefined].map((today_checkin_count) => ({ today_checkin_count }));
  expect(counts.map((venue) => readNetbarVenue(venue).today_checkin_count)).toEqual([3, 0, null, null, null, null]);
});
