import type { Href } from 'expo-router';
import { useEffect } from 'react';

import { onAccountChange } from '@/core/account/account-change';
import { clearAccountSession } from '@/core/account/lifecycle';
import { createStore } from '@/core/store';
import { openRoute } from '@/ui/page/open-route';

import { TABS_ROUTE, getRootRoutes, onNavigation, setRootRoutes } from './root-stack';

/** Counts the changes of account; the root stack's screens are keyed by it, so none outlives its account. */
export const accountOnShow = createStore(0);

/** The account whose first route the guard has let pass; until then its screens are not even mounted. */
export const admittedAccount = createStore<number | null>(null);

export const isLoginForm = (route: { name: string }) => route.name.startsWith('login/');

/** A form must still be there to tell why its login failed, and with it the policy that is being read. */
export const outlivesAccount = (route: { name: string }) => isLoginForm(route) || route.name === 'policy-detail';

/** From the start of a log-out until the screens have gone. */
let isLoggingOut = false;

/** The routes go in the same step as the key: a screen left open would load once more, for the next account. */
function dropAccountScreens() {
  isLoggingOut = false;
  setRootRoutes([{ name: TABS_ROUTE }, ...getRootRoutes().filter(outlivesAccount)]);
  accountOnShow.set(accountOnShow.get() + 1);
}

/** Every change of account leaves untouched tabs, and above them at most the login. */
export function useScreensOfOneAccount(): void {
  useEffect(() => onAccountChange(() => isLoggingOut || dropAccountScreens()), []);
  useEffect(() => onNavigation(() => isLoggingOut && dropAccountScreens()), []);
}

/** The way on from a login that succeeded. Whoever left the form meanwhile stays where they went. */
export function leaveLogin(next: Href): void {
  if (!getRootRoutes().some(isLoginForm)) return;
  setRootRoutes([{ name: TABS_ROUTE }]);
  openRoute(next);
}

/**
 * Logs out and opens the login. When clearing fails it rejects, and the screen that asked stays to offer
 * another try, until it is left.
 */
export async function logOut(): Promise<void> {
  isLoggingOut = true;
  await clearAccountSession();
  dropAccountScreens();
  openRoute('/login');
}
