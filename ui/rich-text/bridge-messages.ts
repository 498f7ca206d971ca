import { isObject, parseJson } from '@/core/api/envelope';

import { resolveSafeRichTextLinkUrl } from '../media/media-source';

/** What the page tells the app. */
export type RichTextBridgeMessage =
  | { type: 'height'; value: number }
  | { type: 'link' | 'image' | 'status'; value: string };

const MAX_MESSAGE = 8192;
const MAX_HEIGHT = 200000;
const MAX_TEXT = { link: 4096, image: 4096, status: 512 };

/** Null for whatever breaks a rule, and for a message of another document than the expected one. */
export function parseRichTextMessage(data: unknown, expectedId?: string): RichTextBridgeMessage | null {
  if (typeof data !== 'string' || data.length > MAX_MESSAGE) return null;
  const message = parseJson(data);
  const { type, value, documentId } = isObject(message) ? message : {};
  if (expectedId !== undefined && documentId !== expectedId) return null;

  if (type === 'height') {
    const isHeight = typeof value === 'number' && value > 0 && value <= MAX_HEIGHT;
    return isHeight ? { type, value: Math.ceil(value) } : null;
  }
  if (type === 'link' || type === 'image' || type === 'status') {
    return typeof value === 'string' && value.length <= MAX_TEXT[type] ? { type, value } : null;
  }
  return null;
}

/**
 * The page never leaves its document; only frames inside it may load. Android doesn't tell which
 * frame asks, and asks about web addresses for the top one alone.
 */
export function shouldAllowRichTextNavigation({ url, isTopFrame }: { url: string; isTopFrame?: boolean }) {
  if (url.trim() === 'about:blank') return true;
  // With itself as the base only an absolute address resolves.
  return isTopFrame === false && resolveSafeRichTextLinkUrl(url, url) !== '';
}
