import { useEffect } from 'react';
import { Platform } from 'react-native';

import { isAccountSessionAccessBlocked } from '@/core/account/guard';
import { PENDING_LOGOUT_KEY } from '@/core/account/lifecycle';

/**
 * The tabs of a browser share one session. When another tab signs in or out, this one still shows the
 * earlier account while its requests already go out for the next: it starts anew.
 */
export function useAccountOfOtherTabs(): void {
  useEffect(() => {
    if (Platform.OS !== 'web') return;
    const follow = ({ key, newValue }: StorageEvent) => {
      // Every login and log-out ends by taking this mark away.
      const accountChanged = key === PENDING_LOGOUT_KEY && newValue === null;
      if (accountChanged && !isAccountSessionAccessBlocked()) window.location.reload();
    };
    window.addEventListener('storage', follow);
    return () => window.removeEventListener('storage', follow);
  }, []);
}
