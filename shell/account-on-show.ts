import type { Href, ImperativeRouter } from 'expo-router';

import { createStore } from '@/core/store';

/** Changes with every login and log-out; the root stack is keyed by it, so no screen outlives its account. */
export const accountOnShow = createStore(0);

/**
 * The way out of a login or a log-out. Key and route change in one step: every screen is mounted
 * once, for the account that now counts.
 */
export function leaveAccountScreens(router: ImperativeRouter, next: Href): void {
  accountOnShow.set(accountOnShow.get() + 1);
  router.dismissTo(next);
}
