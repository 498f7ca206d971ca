const characters = new Map([
  ['amp', '&'],
  ['lt', '<'],
  ['gt', '>'],
  ['quot', '"'],
  ['apos', "'"],
  ['nbsp', ' '],
  ['ensp', ' '],
  ['emsp', ' '],
  ['ldquo', '“'],
  ['rdquo', '”'],
  ['lsquo', '‘'],
  ['rsquo', '’'],
  ['mdash', '—'],
  ['ndash', '–'],
  ['hellip', '…'],
  ['middot', '·'],
  ['bull', '•'],
  ['times', '×'],
  ['yen', '¥'],
]);

const LAST_CHARACTER = 0x10ffff;

function decode(entity: string, name: string): string {
  if (!name.startsWith('#')) return characters.get(name) ?? entity;
  const code = Number(name.slice(1).replace(/^x/i, '0x'));
  return code <= LAST_CHARACTER ? String.fromCodePoint(code) : '';
}

const unseen = /<!--[\s\S]*?-->|<(style|script)\b[\s\S]*?<\/\1\s*>/gi;
const lineTags = /<\/?(?:blockquote|br|div|h[1-6]|hr|img|li|ol|p|section|table|td|th|tr|ul)\b[^>]*>/gi;
const otherTags = /<\/?[a-z][^>]*>/gi;

/** The words of HTML on one line; only where a line or a cell ended does a blank come between them. */
export const plainText = (html: string): string =>
  html
    .replace(unseen, '')
    .replace(lineTags, ' ')
    .replace(otherTags, '')
    .replace(/&(#\d+|#x[\da-f]+|[a-z]+);/gi, decode)
    .replace(/\s+/g, ' ')
    .trim();
