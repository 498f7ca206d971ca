import { type Declaration, list, parse, type Rule } from 'postcss';

import { ALLOWED_STYLES } from './allowed';

const SYSTEM_FAMILIES = ['-apple-system', 'blinkmacsystemfont', 'system-ui'];
const GENERIC_FAMILIES = ['cursive', 'fantasy', 'monospace', 'sans-serif', 'serif'];
const CHINESE_FAMILIES = [
  '"Hiragino Sans GB"',
  '"PingFang SC"',
  '"Noto Sans CJK SC"',
  '"Noto Sans SC"',
  '"Microsoft YaHei"',
];

const BLACK = ['black', '#000', '#000000', 'rgb(0,0,0)', 'rgba(0,0,0,1)'];
const TEXT_ON_DARK = '#f5f3fa';

const UNSAFE_VALUE = /(expression|url|src|image|image-set)\s*\(|javascript\s*:|\0/i;
/** The view grows with its content: content that grows with the view would never come to rest. */
const VIEW_HEIGHT = /\d([sld]?v|cq)(h|b|min|max)/i;

function unquote(family: string): string {
  return family.replace(/^(["'])(.*)\1$/, '$2');
}

/** Named fonts first, then Chinese ones, so that a system font never draws the Chinese text. */
export function normalizeRichTextFontFamily(families: string): string {
  const named = new Map<string, string>();
  const system = new Map<string, string>();
  const generic = new Map<string, string>();

  for (const family of [...list.comma(families), ...CHINESE_FAMILIES, 'sans-serif']) {
    const key = unquote(family).trim().toLowerCase();
    const group = SYSTEM_FAMILIES.includes(key) ? system : GENERIC_FAMILIES.includes(key) ? generic : named;
    if (key && !group.has(key)) group.set(key, family);
  }
  return [...named.values(), ...system.values(), ...generic.values()].join(', ');
}

/** For the `face` of a `font` element, which takes no quotes. */
export function normalizeFontFace(face: string): string {
  return list.comma(normalizeRichTextFontFamily(face)).map(unquote).join(', ');
}

export function normalizeRichTextTextColor(color: string, isDark: boolean): string {
  return isDark && BLACK.includes(color.replace(/\s/g, '').toLowerCase()) ? TEXT_ON_DARK : color;
}

/** An escape may spell a forbidden word: `u\72l(` is `url(` to a browser. */
function decodeEscapes(value: string): string {
  return value.replace(/\\(?:([\da-f]{1,6})\s?|(.))/gi, (_, code: string | undefined, character: string) =>
    code ? String.fromCharCode(parseInt(code, 16)) : character,
  );
}

function isAllowed(property: string, value: string): boolean {
  const decoded = decodeEscapes(value);
  return ALLOWED_STYLES.has(property) && !UNSAFE_VALUE.test(decoded) && !VIEW_HEIGHT.test(decoded);
}

/** One slip must not cost a text its whole style: what can't be read as one is read piece by piece. */
function readDeclarations(style: string): Declaration[] {
  try {
    const rule = parse(`a{${style}}`, { map: false }).first as Rule;
    return rule.nodes.filter((node) => node.type === 'decl');
  } catch {
    const pieces = style.split(';');
    return pieces.length > 1 ? pieces.flatMap(readDeclarations) : [];
  }
}

function cleanValue(property: string, value: string, isDark: boolean): string {
  if (property === 'font-family') return normalizeRichTextFontFamily(value);
  return property === 'color' ? normalizeRichTextTextColor(value, isDark) : value;
}

/**
 * The allowed declarations of a `style` attribute. They lose their `!important`, so that the page's
 * own rules for the widths of pictures and tables hold.
 */
export function cleanInlineStyle(style: string, isDark: boolean): string {
  // A browser ends a text in quotes at a line break, the parser doesn't.
  return readDeclarations(style.replace(/[\r\n\f]/g, ' '))
    .map(({ prop, value }) => ({ property: prop.toLowerCase(), value }))
    .filter(({ property, value }) => isAllowed(property, value))
    .map(({ property, value }) => `${property}:${cleanValue(property, value, isDark)}`)
    .join(';');
}
