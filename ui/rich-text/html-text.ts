/**
 * Makes trimmed text of any value, and escapes text for markup, ampersands first so that no entity
 * is escaped twice.
 */
export function normalizeRichTextHtml(value: unknown): string {
  return String(value ?? '').trim();
}

export function escapeHtml(text: string): string {
  return text.replace(/&/g, '&amp;').replace(/"/g, '&quot;').replace(/</g, '&lt;').replace(/>/g, '&gt;');
}
