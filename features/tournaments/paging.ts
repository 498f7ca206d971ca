import { ApiError } from '@/core/api/api-error';

import type { TournamentPage } from './records';

export type Paged<T> = {
  rows: T[];
  page: number;
  lastPage: number;
  /** Null where the service doesn't say. */
  total: number | null;
};

const count = (value: unknown): number | null => {
  const number = Number(value ?? Number.NaN);
  return Number.isFinite(number) && number >= 0 ? number : null;
};

/**
 * A reply without its page numbers is the page that was asked for, and the last. One without rows is an
 * empty page, or a failure where `broken` says so.
 */
export function readPaged<T>(reply: TournamentPage<T> | null | undefined, page: number, broken?: string): Paged<T> {
  const rows = Array.isArray(reply?.list) ? reply.list : null;
  if (!rows && broken) throw new ApiError(broken);
  return {
    rows: rows ?? [],
    page: count(reply?.current_page) || page,
    lastPage: count(reply?.last_page) || 1,
    total: count(reply?.total),
  };
}

export const hasMore = ({ page, lastPage }: Paged<unknown>): boolean => page < lastPage;

/** A further page behind the held ones. */
export const appendPage = <T>(next: Paged<T>, held: Paged<T>): Paged<T> => ({
  ...next,
  rows: [...held.rows, ...next.rows],
});
