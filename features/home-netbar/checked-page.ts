import { asRecord, isWhole } from '@/core/api/readers';

export const PAGE_SIZE = 20;

export type CheckedPage = { page: number; page_size: number; total: number };

/** The frame of a list whose pages are turned, its rows still unread; null unless it is the page that was asked for. */
export function checkedPage(data: unknown, asked: number): (CheckedPage & { items: unknown[] }) | null {
  const { page, page_size, total, items } = asRecord(data) ?? {};
  const isSound = page === asked && page_size === PAGE_SIZE && isWhole(total);
  return isSound && Array.isArray(items) ? { page, page_size, total, items } : null;
}

export const pageCount = ({ total, page_size }: CheckedPage) => Math.max(1, Math.ceil(total / page_size));
