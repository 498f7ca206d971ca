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

/** A reply without rows is broken; one without its page numbers is the page that was asked for, and the last. */
export function readPaged<T>(reply: TournamentPage<T> | null | undefined, page: number, broken: string): Paged<T> {
  if (!Array.isArray(reply?.list)) throw new ApiError(broken);
  return {
    rows: reply.list,
    page: count(reply.current_page) || page,
    lastPage: count(reply.last_page) || 1,
    total: count(reply.total),
  };
}

export const hasMore = ({ page, lastPage }: Paged<unknown>): boolean => page < lastPage;

/** A further page behind the held ones. */
export const appendPage = <T>(next: Paged<T>, held: Paged<T>): Paged<T> => ({
  ...next,
  rows: [...held.rows, ...next.rows],
});
