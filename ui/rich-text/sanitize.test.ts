/*
 * Feeds the sanitiser small pieces of HTML and compares its whole output, so the order and quoting
 * of attributes count as much as what is kept. The rows go from tags and addresses to styles,
 * fonts and colours. The options are left out where a rule has to hold without them.
 */
import { normalizeRichTextFontFamily } from './inline-style';
import { sanitizeRichTextHtml } from './sanitize';

const baseUrl = 'https://api.example.com';
const CHINESE = '"Hiragino Sans GB", "PingFang SC", "Noto Sans CJK SC", "Noto Sans SC", "Microsoft YaHei"';

// Text without tags is escaped and its line breaks become `<br />`, with `\r\n` as a single one.
// An unknown tag such as `center` goes but leaves its text, while scripts, styles and form fields
// go with all they hold.
it.each([
  [null, ''],
  [' \n ', ''],
  ['1 < 2 & "3"\r\n4\n5', '1 &lt; 2 &amp; "3"<br />4<br />5'],
  ['<!-- 草稿 -->', ''],
  ['<center>规则</center><script>alert(1)</script><style>p{}</style>', '规则'],
  ['规则<textarea>草稿</textarea><select><option>甲</option></select>', '规则'],
  ['<p onclick="alert(1)" id="x" class="y">规则</p>', '<p class="y">规则</p>'],
])('keeps the text and drops what could act: %j', (html, expected) => {
  expect(sanitizeRichTextHtml(html)).toBe(expected);
});

// A height of `50pt` is dropped while a width of `50%` stays. A picture may be PNG data but not
// SVG data. The frame's own `sandbox` gives way to the fixed one, and the video loses `autoplay`
// and gains controls.
it.each([
  ['<a href="javascript:alert(1)">x</a>', '<a rel="noopener noreferrer">x</a>'],
  ['<a href="/a">x</a>', '<a href="https://api.example.com/a" rel="noopener noreferrer">x</a>'],
  ['<img src="//a.cn/1" width="50%" height="50pt">', '<img src="https://a.cn/1" width="50%" />'],
  ['<img src="data:image/png;base64,AAAA">', '<img src="data:image/png;base64,AAAA" />'],
  ['<img src="data:image/svg+xml;base64,AAAA">', '<img />'],
  [
    '<iframe src="https://v.example.com/1" sandbox="allow-same-origin" srcdoc="x"></iframe>',
    '<iframe src="https://v.example.com/1" sandbox="allow-scripts allow-presentation" ' +
      'allow="fullscreen; picture-in-picture" loading="lazy" referrerpolicy="no-referrer"></iframe>',
  ],
  [
    '<video src="/1.mp4" poster="data:x" autoplay></video>',
    '<video src="https://api.example.com/1.mp4" controls playsinline preload="metadata"></video>',
  ],
  ['<table><tr><td>1</td></tr></table>', '<table data-rich-text-table="true"><tr><td>1</td></tr></table>'],
])('makes addresses absolute and its own rules prevail: %j', (html, expected) => {
  expect(sanitizeRichTextHtml(html, { baseUrl })).toBe(expected);
});

// A path without a host can stay as it is, but one that names a host has no scheme to borrow.
it('refuses an address of another host without a scheme when there is no base', () => {
  const html = '<img src="//cdn.example.com/1.png"><img src="1.png">';
  expect(sanitizeRichTextHtml(html)).toBe('<img /><img src="1.png" />');
});

// `nonsense` makes the parser fail on the whole style, which is then read piece by piece and loses
// that piece alone. In `u\72l(x)` the escape is hexadecimal 72, the letter r, so the value reads
// `url(x)`. Units that follow the height of the view are refused, those of its width are kept.
it.each([
  ['COLOR: red !important; position: fixed', 'color:red'],
  ['color:red; nonsense; width:10px', 'color:red;width:10px'],
  ['border: u\\72l(x) ; color: red', 'color:red'],
  ['width: expression (alert(1))', ''],
  // A browser ends the quoted text at the line break and would go on with the position.
  ['font-style: "a\n;position:fixed;x:"', 'font-style:&quot;a ;position:fixed;x:&quot;'],
  ['min-height:100vh; height:calc(100dvh - 1px); width:50vw', 'width:50vw'],
  ['height:110cqh; min-height:110cqmax; width:50cqw', 'width:50cqw'],
  ['list-style:image-set("http://a.example/1.png" 1x); list-style:-webkit-image-set("/1.png" 1x)', ''],
])('keeps the harmless styles: %j', (style, expected) => {
  // The quotes become entities, or they would end the attribute before the sanitiser saw the whole
  // style.
  const html = `<p style="${style.replace(/"/g, '&quot;')}">x</p>`;
  expect(sanitizeRichTextHtml(html)).toBe(expected ? `<p style="${expected}">x</p>` : '<p>x</p>');
});

// Families are compared without quotes and in lower case, and the first spelling wins: `'a, b'` is
// dropped as a repeat of `"A, B"`, and `'pingfang sc'` takes the place of the built-in entry.
// System fonts move behind the Chinese ones, generic ones to the end.
it.each([
  ['Arial, sans-serif', `Arial, ${CHINESE}, sans-serif`],
  ['-apple-system, "A, B", \'a, b\', serif', `"A, B", ${CHINESE}, -apple-system, serif, sans-serif`],
  ["'pingfang sc'", `'pingfang sc', ${CHINESE.replace('"PingFang SC", ', '')}, sans-serif`],
  ['', `${CHINESE}, sans-serif`],
])('draws Chinese text in a Chinese font: %j', (families, expected) => {
  expect(normalizeRichTextFontFamily(families)).toBe(expected);
});

// Black is recognised whatever its case and blanks. `#111` isn't in the list of blacks and stays
// dark. The font names are completed in both themes.
it('turns black text light on a dark page only', () => {
  const html =
    '<font color="BLACK" face="Arial">a</font><b style="color:rgb(0, 0, 0)">b</b><i style="color:#111">c</i>';
  const face = `face="Arial, ${CHINESE.replace(/"/g, '')}, sans-serif"`;
  expect(sanitizeRichTextHtml(html, { isDark: true })).toBe(
    `<font color="#f5f3fa" ${face}>a</font><b style="color:#f5f3fa">b</b><i style="color:#111">c</i>`,
  );
  expect(sanitizeRichTextHtml(html)).toBe(
    `<font color="BLACK" ${face}>a</font><b style="color:rgb(0, 0, 0)">b</b><i style="color:#111">c</i>`,
  );
});

it('reads a hostile text in time', () => {
  // By the processor's time: on a busy machine most of the clock's goes to others.
  const started = process.cpuUsage();
  // These are 100,000 tags that never end: a reader that searched the rest of the text again from
  // each of them would take time that grows with the square of the length.
  sanitizeRichTextHtml('<a'.repeat(100000));
  // `cpuUsage` counts in microseconds, so the limit is 2000 ms, or two seconds.
  expect(process.cpuUsage(started).user / 1000).toBeLessThan(2000);
});
