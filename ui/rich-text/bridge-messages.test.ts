/*
 * Checks the two gates between the page and the app: the reading of posted messages and the
 * decision on what may load. The heights and links stand on both sides of their limits, so that a
 * shifted limit fails a row.
 */
import { parseRichTextMessage, shouldAllowRichTextNavigation } from './bridge-messages';

const message = (type: string, value: unknown, documentId = 'now') => JSON.stringify({ type, value, documentId });

// The height is compared before it is rounded up, so 200000.5 is refused. The blanks after a
// message leave it valid JSON: the length limit alone turns that row down.
it.each([
  [message('height', 123.2), { type: 'height', value: 124 }],
  [message('height', 200000), { type: 'height', value: 200000 }],
  [message('height', 200000.5), null],
  [message('height', 0), null],
  [message('height', '120'), null],
  [message('link', 'a'.repeat(4096)), { type: 'link', value: 'a'.repeat(4096) }],
  [message('link', 'a'.repeat(4097)), null],
  [message('status', 'a'.repeat(513)), null],
  [message('open', 'x'), null],
  [message('height', 1, 'earlier'), null],
  [message('height', 1) + ' '.repeat(8192), null],
  ['no json', null],
  ['null', null],
  [{ type: 'height', value: 1 }, null],
])('reads %.60j', (data, expected) => {
  expect(parseRichTextMessage(data, 'now')).toEqual(expected);
});

// A missing `isTopFrame` counts as the top frame, since the code asks for exactly `false`.
it.each([
  [{ url: ' about:blank', isTopFrame: true }, true],
  [{ url: 'https://example.com/', isTopFrame: true }, false],
  [{ url: 'https://example.com/' }, false],
  [{ url: 'https://example.com/', isTopFrame: false }, true],
  [{ url: '/path', isTopFrame: false }, false],
  [{ url: 'data:text/html,x', isTopFrame: false }, false],
  [{ url: 'file:///etc/hosts', isTopFrame: false }, false],
  [{ url: 'intent://x', isTopFrame: false }, false],
])('guards the load of %j', (request, allowed) => {
  expect(shouldAllowRichTextNavigation(request)).toBe(allowed);
});
