import { useAccountQuery } from '@/shell/access/use-account-query';

import { OWNER_HUB } from './panel';

/** With neither data nor an error once loading has ended, the login prompt does the telling. */
export type OwnerList<T> = { isLoading: boolean; data: T | null; error: string };

/** Asks anew whenever something in `scope` changes, and shows nothing of the earlier answer meanwhile. */
export function useOwnerList<T>(scope: (string | number)[], ask: () => Promise<T>, fallback: string): OwnerList<T> {
  const query = useAccountQuery(ask, { key: JSON.stringify(scope), failed: fallback, loginReturn: OWNER_HUB });
  return { isLoading: query.loading, data: query.data ?? null, error: query.error };
}
