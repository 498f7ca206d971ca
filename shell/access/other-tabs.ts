import { useEffect } from 'react';

import { isAccountSessionOperationRunning, isSameAccountSession } from '@/core/account/guard';
import { SESSION_KEY, parseSession } from '@/core/account/session';
import { type StoredChange, onChangeByOtherTab, reloadPage } from '@/core/platform/browser-page';
import { messageSocket } from '@/core/realtime/message-socket';

/** The rest of the session, such as its balance, changes without the account. */
const isOfAnotherAccount = ({ key, oldValue, newValue }: StoredChange) =>
  key === SESSION_KEY && !isSameAccountSession(parseSession(oldValue), parseSession(newValue));

/**
 * The tabs of a browser share one session. When another tab signs in or out, or fails to, this one still shows the
 * earlier account while its requests already go out for the next: it starts anew.
 */
export function useAccountOfOtherTabs(): void {
  useEffect(
    () =>
      onChangeByOtherTab((change) => {
        if (!isOfAnotherAccount(change) || isAccountSessionOperationRunning()) return;
        // Ends a voice room, which would hold the reload up with a question, its microphone still on.
        messageSocket.blockAccountConnections();
        reloadPage();
      }),
    [],
  );
}
