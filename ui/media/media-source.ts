import { readText } from '@/core/api/envelope';

const BASE64_IMAGE = /^data:image\/(png|jpe?g|gif|webp);base64,/i;

/** The absolute http or https address, or the empty text. */
export function resolveSafeRichTextLinkUrl(address: unknown, base: string): string {
  const trimmed = readText(address);
  if (!trimmed) return '';
  try {
    const url = new URL(trimmed, base);
    return url.protocol === 'http:' || url.protocol === 'https:' ? url.href : '';
  } catch {
    return '';
  }
}

/** Like a link, but a base64 picture may also stand in its address. */
export function resolveSafeRichTextImageUrl(address: unknown, base: string): string {
  const trimmed = readText(address);
  return BASE64_IMAGE.test(trimmed) ? trimmed : resolveSafeRichTextLinkUrl(trimmed, base);
}
