import { asRecord, isWhole } from '@/core/api/readers';

export const OWNER_PAGE_SIZE = 20;

export type OwnerPage = { page: number; page_size: number; total: number };

/** The frame of an owner's list, its rows still unread; null unless it is the page that was asked for. */
export function checkedPage(data: unknown, asked: number): (OwnerPage & { items: unknown[] }) | null {
  const { page, page_size, total, items } = asRecord(data) ?? {};
  const isSound = page === asked && page_size === OWNER_PAGE_SIZE && isWhole(total);
  return isSound && Array.isArray(items) ? { page, page_size, total, items } : null;
}

export const pageCountOf = ({ total, page_size }: OwnerPage) => Math.max(1, Math.ceil(total / page_size));
