import { readText } from '@/core/api/envelope';

import { toNumber } from './readings';
import type { SquareGoods } from './records';

/** What must be paid for before a post can be read; "" where it is open. */
export type LockType = 'circle' | 'post' | '';

export const isPaidPost = (post: SquareGoods) => toNumber(post.price) > 0;

/** Not bought yet. In a list its card shows the price in place of what it holds. */
export const isLockedPost = (post: SquareGoods) => isPaidPost(post) && post.is_buy === 0;

export function getSquareDetailLockType(post: SquareGoods): LockType {
  if (post.quan_buy === 0) return 'circle';
  return isLockedPost(post) ? 'post' : '';
}

/** An http or https address, or "". A host with a port reads as a scheme, and so gives none. */
export function normalizeExternalUrl(value: unknown): string {
  const text = readText(value);
  if (!text) return '';
  const url = /^[a-z][a-z\d+.-]*:/i.test(text) ? text : `http://${text}`;
  return /^https?:\/\//i.test(url) ? url : '';
}
