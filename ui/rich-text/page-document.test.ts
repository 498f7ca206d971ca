/*
 * Runs the built page in jsdom and reads what its script posts, so that the sanitiser, the
 * document and the script are tested together. `load` puts a fake bridge and a fake layout into
 * the window, then hands back the messages sent so far and a way to find elements. The messages
 * keep arriving in the same array, so a test can act on the page first and read them afterwards.
 */
import { type DOMWindow, JSDOM } from 'jsdom';

import { buildRichTextDocument } from './page-document';
import { getRichTextTableColumnCount, getRichTextTableMinWidth } from './table-columns';

type Sent = { type: string; value: string | number; documentId: string };

/**
 * Held outside the tests so that `afterEach` can close it, which also ends the timers that the
 * script starts for 100 and 500 ms.
 */
let window: DOMWindow;
afterEach(() => window.close());

/** Loads the page with its script, as a web view would. `height` stands in for the layout. */
function load(html: string, height = () => 100) {
  const sent: Sent[] = [];
  // The quotes in the id would end the attribute early if they weren't escaped; the script must
  // read them back unchanged.
  const page = buildRichTextDocument(html, { baseUrl: 'https://api.example.com/v1', documentId: '"7"' });
  ({ window } = new JSDOM(page, {
    runScripts: 'dangerously',
    // The script runs while the page is being parsed and posts at once, so the bridge has to be
    // there before.
    beforeParse(view) {
      const ReactNativeWebView = { postMessage: (text: string) => sent.push(JSON.parse(text)) };
      // With `ReactNativeWebView` present the script adds no scroll bar, so the 768 must not turn
      // up in a reported height.
      Object.assign(view, { ReactNativeWebView, requestAnimationFrame: () => 0, innerHeight: 768 });
      view.Element.prototype.getBoundingClientRect = () => ({ width: 358, height: height() }) as DOMRect;
    },
  }));
  const valuesOf = (type: string) => sent.flatMap((message) => (message.type === type ? message.value : []));
  return { sent, valuesOf, find: (selector: string) => window.document.querySelector(selector)! };
}

it('tells which links and pictures are pressed, and follows none', () => {
  const html = '<a href="/rules"><b>规则</b><img src="/in.png"></a><img src="/1.png"><a>无</a>';
  const { sent, valuesOf, find } = load(html);
  const press = (selector: string) =>
    find(selector).dispatchEvent(new window.MouseEvent('click', { bubbles: true, cancelable: true }));

  // `dispatchEvent` returns false when a listener has prevented the default, here the following of
  // the link. A picture inside a link counts as the link.
  expect(press('b')).toBe(false);
  expect(press('a img')).toBe(false);
  press('a + img');
  press('a:not([href])');
  expect(valuesOf('link')).toEqual(['https://api.example.com/rules', 'https://api.example.com/rules']);
  expect(valuesOf('image')).toEqual(['https://api.example.com/1.png']);
  expect(sent.every(({ documentId }) => documentId === '"7"')).toBe(true);
});

it('tells its height when that changes, whatever the height of the view', () => {
  let height = 100.2;
  const { valuesOf } = load('规则', () => height);
  window.dispatchEvent(new window.Event('resize'));
  height = 50;
  window.document.dispatchEvent(new window.Event('toggle'));
  // 100.2 is rounded up to 101, the resize finds the same height and sends nothing, and the toggle
  // reports 50.
  expect(valuesOf('height')).toEqual([101, 50]);
});

it('keeps all of a text with misnested lists in what it measures', () => {
  const { find } = load('<ul><li><div>一<li>二</li></div></li></ul><p>三</p>');
  expect(find('#rich-text-content').textContent).toBe('一二三');
});

it('tells an error in short', () => {
  const { valuesOf } = load('规则', () => {
    throw new Error('x'.repeat(1000));
  });
  // With its prefix of 13 characters the cut text has 493, within the 512 that the app accepts for
  // a status. Later measurements fail as well, so just the first two messages are compared.
  expect(valuesOf('status').slice(0, 2)).toEqual(['bridge-ready', `bridge-error:${'x'.repeat(480)}`]);
});

// In the third row, cell 2 also covers the second column of the next line. Cell 3 needs two free
// columns side by side, so it starts at the third and ends at the fourth. A span of 5000 is cut to
// 1000, and a table without rows counts as one column.
it.each([
  ['<tr><td rowspan="2">1</td><td>2</td></tr><tr><td>3</td></tr>', 2],
  ['<tr><td colspan="2">1</td><td>2</td></tr>', 3],
  ['<tr><td>1</td><td rowspan="2">2</td></tr><tr><td colspan="2">3</td></tr>', 4],
  ['<tr><td rowspan="2">1</td></tr><tr></tr><tr><td>2</td></tr>', 1],
  ['<tr><td colspan="5000">1</td></tr>', 1000],
  ['', 1],
])('gives a table room for its columns: %s', (rows, columns) => {
  const { find } = load(`<table>${rows}</table>`);
  const table = find('.rich-text-table-scroll > table') as HTMLTableElement;
  expect(table.style.getPropertyValue('--rich-text-table-min-width')).toBe(`${columns * 160}px`);

  // The app counts columns with code of its own, which has to agree with the script's.
  const cells = Array.from(table.rows, (row) => Array.from(row.cells));
  expect(getRichTextTableMinWidth(getRichTextTableColumnCount(cells))).toBe(columns * 160);
});

it('lets only the outer of two tables scroll', () => {
  load('<table><tr><td><table><tr><td>1</td></tr></table></td></tr></table>');
  expect(window.document.querySelectorAll('.rich-text-table-scroll')).toHaveLength(1);
});
