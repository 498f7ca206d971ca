/*
 * Pins the texts made from a replay's sides and score. The replays are built by the real
 * readReplay, so that its defaults take part.
 */
import { readReplay } from '../records';
import { bannerSidesText, replayScoreText, rowSidesText } from './replays';

const replay = (a?: string, b?: string) => readReplay({ participants: { a: { name: a }, b: { name: b } } });

it.each([
  [replay('白鲸', '山雀'), '白鲸  VS  山雀', '白鲸  VS  山雀'],
  [replay('白鲸'), '白鲸', '白鲸  VS  ?'],
  [replay('', '山雀'), '  VS  山雀', '?  VS  山雀'],
  [readReplay({}), '', ''],
])('names the sides of %j', (item, banner, row) => {
  expect(bannerSidesText(item)).toBe(banner);
  expect(rowSidesText(item)).toBe(row);
});

// Once the score names a side, a missing or null number reads as 0; an empty object counts as no
// score.
it.each([
  [{ a: 3 }, '3 : 0'],
  [{ a: null, b: null }, '0 : 0'],
  [{}, 'VS'],
  [undefined, 'VS'],
])('reads the score %j', (score, expected) => {
  expect(replayScoreText(readReplay({ score }))).toBe(expected);
});
