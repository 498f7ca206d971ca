import { resolveSafeRichTextImageUrl, resolveSafeRichTextLinkUrl } from './media-source';

const base = 'https://api.example.com/';
const png = 'data:image/PNG;base64,iVBORw0KGgo=';

it.each([
  [' /upload/1.png ', 'https://api.example.com/upload/1.png'],
  ['//cdn.example.com/1.png', 'https://cdn.example.com/1.png'],
  ['http://other.example.com/a', 'http://other.example.com/a'],
  [' ', ''],
  [null, ''],
  ['java\nscript:alert(1)', ''],
  ['mailto:a@example.com', ''],
  ['https://', ''],
  ['data:text/html;base64,PGI+', ''],
])('takes only web addresses: %j', (address, expected) => {
  expect(resolveSafeRichTextLinkUrl(address, base)).toBe(expected);
  expect(resolveSafeRichTextImageUrl(address, base)).toBe(expected);
});

it.each([
  [png, png],
  ['data:image/png,raw', ''],
  ['data:image/svg+xml;base64,PHN2Zz4=', ''],
])('takes a picture in its address only as base64: %j', (address, expected) => {
  expect(resolveSafeRichTextImageUrl(address, base)).toBe(expected);
  expect(resolveSafeRichTextLinkUrl(address, base)).toBe('');
});
