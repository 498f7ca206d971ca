import type { Href } from 'expo-router';
import { useState } from 'react';

import { useAccountQuery } from '@/shell/access/use-account-query';

import { pageCount } from '../checked-page';
import type { NetbarPlayerPage } from './rules';

export const usePlayerQuery = <T>(ask: () => Promise<T>, key: string, loginReturn: Href & string) =>
  useAccountQuery(ask, { key, failed: '读取失败，请重试', loginReturn });

/** One page of companions at a time. When the list has shrunk from under the page on show, its last page loads. */
export function usePlayerPage(
  ask: (page: number) => Promise<NetbarPlayerPage>,
  key: string,
  loginReturn: Href & string,
) {
  const [page, setPage] = useState(1);
  const query = usePlayerQuery(() => ask(page), `${key}:${page}`, loginReturn);
  if (query.data?.page === page && page > pageCount(query.data)) setPage(pageCount(query.data));
  return { ...query, setPage };
}
