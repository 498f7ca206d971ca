/*
 * Pins down how raw texts, counts and times turn into what is shown, odd input included.
 */
import { formatSquareCount, formatSquareDate, htmlToText } from './formats';

test.each([
  ['<p>一</p><P>二</P>', '一\n二'],
  ['一<BR />二<br>三', '一\n二\n三'],
  ['a&nbsp;b&NBSP;&amp;', 'a b&NBSP;&amp;'],
  ['<b>1</b> <> 2', '1 <> 2'],
  [0, ''],
  ['0', '0'],
])('the text of %p is %p', (html, text) => expect(htmlToText(html)).toBe(text));

// 1.25 rounds up to 1.3, but 1.45 is stored slightly below its value, so toFixed(1) gives 1.4.
test.each([
  [undefined, ''],
  [null, '0'],
  ['很多', '很多'],
  ['0x10', '0x10'],
  [' 007 ', '7'],
  [9999, '9999'],
  [10_000, '1w'],
  [12_500, '1.3w'],
  [14_500, '1.4w'],
  [99_999, '10w'],
])('the count %p reads %p', (count, text) => expect(formatSquareCount(count)).toBe(text));

const evening = new Date(2026, 2, 8, 19, 5).getTime();

// 9,999,999,998 is still read as seconds and lands in 2286; one more is read as milliseconds and
// lands in 1970. The patterns leave the day's last digit open, as it depends on the time zone.
test.each([
  [evening, '03-08 19:05'],
  [String(evening / 1000), '03-08 19:05'],
  [9_999_999_998, expect.stringMatching(/^11-2/)],
  [9_999_999_999, expect.stringMatching(/^04-2/)],
  ['昨天', '昨天'],
  [9e15, '9000000000000000'],
  [undefined, ''],
  [null, ''],
  ['', ''],
  [0, ''],
])('the time %p reads %p', (time, text) => expect(formatSquareDate(time)).toEqual(text));
