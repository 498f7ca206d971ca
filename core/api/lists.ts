import { ApiError } from './api-error';
import { isObject } from './envelope';
import { type Fields, asNumber, asNumberOrNull, asRecord } from './readers';

export type PagedList = { list: unknown[]; total: number; per_page: number; last_page: number };

/** The service sends a list either bare or as the `data` of a page. */
export function readList(value: unknown): unknown[] {
  const list = isObject(value) && !Array.isArray(value) ? value.data : value;
  return Array.isArray(list) ? list : [];
}

/** Brings such a list into the form in which newer calls send a page, for `readPaged` to read. */
export function toPagedList(value: unknown): PagedList {
  const { total, per_page, last_page } = asRecord(value) ?? {};
  return {
    list: readList(value),
    total: asNumber(total),
    per_page: asNumber(per_page),
    last_page: asNumberOrNull(last_page) ?? 1,
  };
}

/** For callers to whom a reply without rows is a failure, not an empty page. */
export function requirePage(value: unknown, failed: string): Fields & { data: unknown[] } {
  if (isObject(value) && Array.isArray(value.data)) return { ...value, data: value.data };
  throw new ApiError(failed);
}
