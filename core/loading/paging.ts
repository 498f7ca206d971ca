import { ApiError } from '@/core/api/api-error';
import { type Fields, asNumberOrNull, asRecord, listOf } from '@/core/api/readers';

/** The rows that have been loaded so far, and how far that is. */
export type Paged<T> = {
  rows: T[];
  page: number;
  lastPage: number;
  /** Null where the service doesn't say. */
  total: number | null;
};

function count(value: unknown): number | null {
  const number = asNumberOrNull(value);
  return number !== null && number >= 0 ? number : null;
}

/**
 * Reads `{ list, current_page, last_page, total }`. A reply without its page numbers is the page that was asked for,
 * and the last. One without a list is an empty page, or a failure where `broken` says so.
 */
export function readPaged<T>(reply: unknown, page: number, readRow: (row: Fields) => T, broken?: string): Paged<T> {
  const { list, current_page, last_page, total } = asRecord(reply) ?? {};
  if (broken && !Array.isArray(list)) throw new ApiError(broken);
  return {
    rows: listOf(readRow)(list),
    page: count(current_page) || page,
    lastPage: count(last_page) || 1,
    total: count(total),
  };
}

export const hasMore = ({ page, lastPage }: Paged<unknown>): boolean => page < lastPage;

/** A further page behind the held ones. An empty one leaves their array: with a new one a list asks for the next. */
export const appendPage = <Page extends { rows: unknown[] }>(next: Page, held: Page): Page => ({
  ...next,
  rows: next.rows.length > 0 ? [...held.rows, ...next.rows] : held.rows,
});

/** The first pages anew, as after a row of theirs has gone: whoever stood behind it has moved up. */
export async function readPages<Page extends { rows: unknown[] }>(
  ask: (page: number) => Promise<Page>,
  count: number,
  join: (next: Page, held: Page) => Page = appendPage,
): Promise<Page> {
  const pages: Page[] = await Promise.all(Array.from({ length: count }, (_, index) => ask(index + 1)));
  return pages.reduce((held, next) => join(next, held));
}
