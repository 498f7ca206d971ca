import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef } from 'react';

import { readSession } from '@/core/account/session';

import { getProfileVisibilityRefreshMarker } from '../people/profile-visibility';

/**
 * Reloads a screen that comes back to the front after its user has blocked somebody elsewhere. What `reload` could not
 * bring is asked for again the next time.
 */
export function useRefreshOnFocus(reload: () => Promise<boolean>) {
  const latestReload = useRef(reload);
  useEffect(() => {
    latestReload.current = reload;
  });

  const seen = useRef<{ accountId?: number | string; count: number }>({ count: 0 });
  useFocusEffect(
    useCallback(() => {
      let isFocused = true;
      const refresh = async () => {
        const accountId = (await readSession())?.userId;
        const count = getProfileVisibilityRefreshMarker({ accountId });
        const seenCount = seen.current.accountId === accountId ? seen.current.count : 0;
        if (!isFocused || count <= seenCount) return;
        if (await latestReload.current()) seen.current = { accountId, count };
      };
      refresh().catch(() => undefined);
      return () => {
        isFocused = false;
      };
    }, []),
  );
}
