import { useAccountQuery } from '@/shell/access/use-account-query';

/** With neither data nor an error once loading has ended, the login prompt does the telling. */
export type OwnerList<T> = { loading: boolean; data?: T; error: string };

/** Asks anew whenever something in `scope` changes, and shows nothing of the earlier answer meanwhile. */
export const useOwnerList = <T>(scope: (string | number)[], ask: () => Promise<T>, failed: string) =>
  useAccountQuery(ask, { key: JSON.stringify(scope), failed });
