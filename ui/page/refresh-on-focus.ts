import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef } from 'react';

import { readSession } from '@/core/account/session';

import { getProfileVisibilityRefreshMarker } from '../people/profile-visibility';

/** Reloads a screen that comes back to the front after its user has blocked somebody elsewhere. */
export function useRefreshOnFocus(reload: () => unknown) {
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
        seen.current = { accountId, count };
        latestReload.current();
      };
      refresh().catch(() => undefined);
      return () => {
        isFocused = false;
      };
    }, []),
  );
}
