import { randomUuid } from '@/core/platform/random-uuid';

import { RICH_TEXT_BRIDGE_SCRIPT } from './bridge-script';
import { escapeHtml } from './html-text';
import { RICH_TEXT_CSS } from './page-css';
import { sanitizeRichTextHtml } from './sanitize';

type DocumentOptions = { baseUrl: string; isDark?: boolean; documentId?: string };

const PAGE_CSS = `
html, body { margin: 0; padding: 0; background: transparent; }
html { overflow-x: auto; overflow-y: hidden; -webkit-overflow-scrolling: touch; }
`;

/**
 * The script stands in the page, since one that a web view injects waits for the last picture. Its
 * nonce keeps out any other, should the sanitiser ever let one through. The wrapper is a tag that
 * the text can't hold, so that no stray end tag closes it.
 */
export function buildRichTextDocument(html: unknown, options: DocumentOptions): string {
  const { baseUrl, isDark = false, documentId = '' } = options;
  const nonce = randomUuid();
  const policy = [
    "default-src 'none'",
    `script-src 'nonce-${nonce}'`,
    "style-src 'unsafe-inline'",
    'img-src http: https: data:',
    'media-src http: https:',
    'frame-src http: https:',
  ].join('; ');
  return `<!DOCTYPE html>
<html data-rich-text-document="${escapeHtml(documentId)}">
<head>
<meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="${policy}">
<meta name="viewport" content="width=device-width, initial-scale=1, minimum-scale=1, maximum-scale=1">
<base href="${escapeHtml(new URL('/', baseUrl).href)}">
<style>${PAGE_CSS}${RICH_TEXT_CSS}</style>
</head>
<body>
<main id="rich-text-content" class="app-rich-text-body${isDark ? ' app-rich-text-body--dark' : ''}">${sanitizeRichTextHtml(
    html,
    { baseUrl, isDark },
  )}</main>
<script nonce="${nonce}">${RICH_TEXT_BRIDGE_SCRIPT}</script>
</body>
</html>`;
}
