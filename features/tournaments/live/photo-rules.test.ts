/*
 * Checks the photo wall's rules for aspect ratio, column count and time range, with photos passed
 * through `readPhoto` first, so that sizes sent as strings are covered too.
 */
import { readPhoto } from '../records';
import { formatTimeRange, getPhotoAspectRatio, getPhotoColumns } from './photo-rules';

it.each([
  [600, 400, 1.5],
  ['600', '400', 1.5],
  [0, 400, null],
  [600, undefined, null],
  [600, 'tall', null],
  [-600, -400, null],
])('a photo of %s by %s has the ratio %s', (width, height, ratio) => {
  expect(getPhotoAspectRatio(readPhoto({ width, height }))).toBe(ratio);
});

// Tests both sides of each limit: 619 and 620, 979 and 980.
it('has more columns in a wider window', () => {
  expect([619, 620, 979, 980].map(getPhotoColumns)).toEqual([2, 3, 3, 4]);
});

/**
 * Local date parts turned into Unix seconds; months count from 0, so 0 is January.
 */
const seconds = (...day: [number, number, number, number, number]) => new Date(...day).getTime() / 1000;

it.each([
  ['both', seconds(2026, 0, 5, 9, 3), String(seconds(2026, 0, 6, 18, 30)), '2026.01.05 09:03 - 2026.01.06 18:30'],
  ['no start', 0, seconds(2026, 0, 6, 18, 30), '2026.01.06 18:30'],
  ['no end', seconds(2026, 0, 5, 9, 3), null, '2026.01.05 09:03'],
  ['neither', 'soon', undefined, ''],
])('tells the time of a tournament with %s', (_, start, end, text) => {
  expect(formatTimeRange(start, end)).toBe(text);
});
