import { useEffect } from 'react';

import { isAccountSessionAccessBlocked } from '@/core/account/guard';
import { PENDING_LOGOUT_KEY } from '@/core/account/lifecycle';
import { onKeyRemovedByOtherTab, reloadPage } from '@/core/platform/browser-page';
import { messageSocket } from '@/core/realtime/message-socket';

/**
 * The tabs of a browser share one session. When another tab signs in or out, this one still shows the
 * earlier account while its requests already go out for the next: it starts anew.
 */
export function useAccountOfOtherTabs(): void {
  useEffect(
    () =>
      onKeyRemovedByOtherTab((key) => {
        // Every login and log-out ends by taking this mark away.
        if (key !== PENDING_LOGOUT_KEY || isAccountSessionAccessBlocked()) return;
        // Ends a voice room, which would hold the reload up with a question, its microphone still on.
        messageSocket.blockAccountConnections();
        reloadPage();
      }),
    [],
  );
}
