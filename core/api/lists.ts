import { ApiError } from './api-error';
import { isObject } from './envelope';

export type PagedList = { list: unknown[]; total: number; per_page: number; last_page: number };

/** The service sends a list either bare or as the `data` of a page. */
export function readList(value: unknown): unknown[] {
  const list = isObject(value) && !Array.isArray(value) ? value.data : value;
  return Array.isArray(list) ? list : [];
}

export function readPagedList(value: unknown): PagedList {
  const page = isObject(value) ? value : {};
  return {
    list: readList(value),
    total: Number(page.total ?? 0),
    per_page: Number(page.per_page ?? 0),
    last_page: Number(page.last_page ?? 1),
  };
}

type Page<T> = Record<string, unknown> & { data: T[] };

/** For callers to whom a reply without rows is a failure, not an empty page. */
export function requirePage<T>(value: unknown, failed: string): Page<T> {
  if (isObject(value) && Array.isArray(value.data)) return value as Page<T>;
  throw new ApiError(failed);
}
