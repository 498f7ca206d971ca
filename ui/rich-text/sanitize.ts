/*
 * Turns input of any type into markup that a rich-text page may show. It is first normalised, and
 * what holds no tags is escaped and given line breaks, so both kinds take the same path through
 * sanitize-html. There, rewrites made anew for each call resolve addresses against `baseUrl` and
 * clean styles, before the allowed tags, attributes and schemes decide what stays.
 */
import sanitizeHtml, { type Attributes, type Transformer } from 'sanitize-html';

import { resolveSafeRichTextImageUrl, resolveSafeRichTextLinkUrl } from '../media/media-source';
import { ALLOWED_ATTRIBUTES, ALLOWED_TAGS } from './allowed';
import { escapeHtml, normalizeRichTextHtml } from './html-text';
import { cleanInlineStyle, normalizeFontFace, normalizeRichTextTextColor } from './inline-style';

type SanitizeOptions = {
  /** An absolute address; without it relative addresses stay as they are. */
  baseUrl?: string;
  isDark?: boolean;
};

type Rewrite = (given: Attributes) => Record<string, string | undefined>;

/**
 * The whole value must match: `50%`, `12.5px` and a bare `300` pass, `auto` and `-5px` do not.
 */
const LENGTH = /^\d+(\.\d+)?(%|px|em|rem|vw|vh)?$/i;

/** An attribute that a rewrite leaves undefined is removed. */
function rewrite(change: Rewrite): Transformer {
  return (tagName, given) => {
    const attribs: Attributes = {};
    // The rewrite's keys come last: one returned as undefined hides the given value, one left out
    // keeps it.
    for (const [name, value] of Object.entries({ ...given, ...change(given) })) {
      if (value !== undefined) attribs[name] = value;
    }
    return { tagName, attribs };
  };
}

function createRewrites({ baseUrl, isDark = false }: SanitizeOptions): Record<string, Transformer> {
  const link = (address?: string) =>
    baseUrl && address ? resolveSafeRichTextLinkUrl(address, baseUrl) || undefined : address;

  const image = (address = '') =>
    baseUrl || /^\s*data:/i.test(address) ? resolveSafeRichTextImageUrl(address, baseUrl ?? '') || undefined : address;

  const length = (value?: string) => (value && LENGTH.test(value) ? value : undefined);

  // An editor writes the same few styles again and again, and reading one is slow on a phone.
  const cleanedStyles = new Map<string, string>();
  const cleanStyle = (style: string) => {
    // `??` keeps an empty result as a hit. The key needs no `isDark`, which is fixed for the life
    // of the map.
    const cleaned = cleanedStyles.get(style) ?? cleanInlineStyle(style, isDark);
    cleanedStyles.set(style, cleaned);
    return cleaned || undefined;
  };

  const cleanRichTextAttributes: Rewrite = ({ width, height, style, color }) => ({
    width: length(width),
    height: length(height),
    style: style && cleanStyle(style),
    color: color && normalizeRichTextTextColor(color, isDark),
  });

  // A named tag's rewrite runs first, then the one under `*`, so an image's width and style are
  // checked too.
  return {
    '*': rewrite(cleanRichTextAttributes),
    a: rewrite(({ href }) => ({ href: link(href), rel: 'noopener noreferrer' })),
    font: rewrite(({ face }) => ({ face: face && normalizeFontFace(face) })),
    iframe: rewrite(({ src }) => ({
      src: link(src),
      allow: 'fullscreen; picture-in-picture',
      loading: 'lazy',
      referrerpolicy: 'no-referrer',
      sandbox: 'allow-scripts allow-presentation',
    })),
    img: rewrite(({ src }) => ({ src: image(src) })),
    source: rewrite(({ src }) => ({ src: link(src) })),
    table: rewrite(() => ({ 'data-rich-text-table': 'true' })),
    video: rewrite(({ src, poster }) => ({
      src: link(src),
      poster: link(poster),
      controls: '',
      playsinline: '',
      preload: 'metadata',
    })),
  };
}

/** Whether a tag or a comment opens anywhere. */
function isHtml(text: string): boolean {
  // With no `>` the slice is empty, so `a <b` counts as plain text.
  return text.includes('<!--') || /<\/?[a-z]/i.test(text.slice(0, text.lastIndexOf('>') + 1));
}

/** What the service's HTML may keep: no scripts, no handlers, only web addresses and harmless styles. */
export function sanitizeRichTextHtml(html: unknown, options: SanitizeOptions = {}): string {
  const text = normalizeRichTextHtml(html);
  // Escaping comes first, or the new `<br>` would be escaped too; `\r\n` is matched whole and
  // gives one break.
  return sanitizeHtml(isHtml(text) ? text : escapeHtml(text).replace(/\r\n|\r|\n/g, '<br>'), {
    allowedTags: ALLOWED_TAGS,
    allowedAttributes: ALLOWED_ATTRIBUTES,
    allowedSchemes: ['http', 'https'],
    allowedSchemesByTag: { img: ['http', 'https', 'data'] },
    allowProtocolRelative: false,
    selfClosing: ['br', 'col', 'hr', 'img', 'source'],
    transformTags: createRewrites(options),
    // The rewrite has left only allowed declarations.
    parseStyleAttributes: false,
  });
}
