/**
 * Holds the lists of what rich text may keep: tags, attributes by tag, and style properties. Each
 * list is written as one text with blanks between the names, and `words` trims it before
 * splitting, so that the line breaks at the ends of a template leave no empty name. The styles
 * become a Set that is asked with property names in lower case, so a name added there has to be in
 * lower case too.
 */
const words = (text: string) => text.trim().split(/\s+/);

/**
 * `main` must stay out: the page wraps the text in that tag, and a stray end tag would close the
 * wrapper early.
 */
export const ALLOWED_TAGS = words(`
  a article b blockquote br caption code col colgroup dd del details div dl dt em figcaption figure font
  h1 h2 h3 h4 h5 h6 hr i iframe img ins li mark ol p pre s section small source span strong sub summary
  sup table tbody td tfoot th thead tr u ul video
`);

const CELL = words('colspan headers height rowspan scope width');

/**
 * The page's script finds the tables it wraps by `data-rich-text-table`.
 */
export const ALLOWED_ATTRIBUTES = {
  '*': words('class dir lang style title'),
  a: words('href rel target'),
  col: words('span width'),
  font: words('color face size'),
  iframe: words('allow allowfullscreen height loading referrerpolicy sandbox src width'),
  img: words('alt height loading src width'),
  source: words('media src type'),
  table: words('border cellpadding cellspacing data-rich-text-table height summary width'),
  td: CELL,
  th: CELL,
  video: words('controls height loop muted playsinline poster preload src width'),
};

/**
 * A property missing here is dropped with its value: `background-color: red` stays, while the
 * shorthand `background: red` goes.
 */
export const ALLOWED_STYLES = new Set(
  words(`
    background-color color
    border border-color border-style border-width
    border-top border-top-color border-top-style border-top-width
    border-right border-right-color border-right-style border-right-width
    border-bottom border-bottom-color border-bottom-style border-bottom-width
    border-left border-left-color border-left-style border-left-width
    font font-family font-size font-style font-weight letter-spacing line-height
    height max-height min-height width max-width min-width
    list-style list-style-type
    margin margin-top margin-right margin-bottom margin-left
    padding padding-top padding-right padding-bottom padding-left
    overflow-wrap white-space word-break table-layout vertical-align
    text-align text-indent text-transform
    text-decoration text-decoration-color text-decoration-line text-decoration-style
  `),
);
