import type { Href } from 'expo-router';
import { useEffect } from 'react';

import { onAccountChange } from '@/core/account/account-change';
import { clearAccountSession } from '@/core/account/lifecycle';
import { isTab, openRoute } from '@/ui/page/open-route';

import { acceptPrivacyConsent } from '../start/privacy-consent';
import { TABS_ROUTE, getRootRoutes, onNavigation, renewTabs, setRootRoutes } from './root-stack';
import { beginLeaving, changeAccount, isLoginForm, outlivesAccount, stage } from './stage';

const isLeaving = () => stage.get().is === 'leaving';

/** The routes go in the same step as the key: a screen left open would load once more, for the next account. */
function dropAccountScreens() {
  changeAccount();
  const others = getRootRoutes().filter(outlivesAccount);
  setRootRoutes([others.some(isLoginForm) ? renewTabs() : { name: TABS_ROUTE }, ...others]);
}

/** Every change of account leaves untouched tabs, and above them at most the login. */
export function useScreensOfOneAccount(): void {
  useEffect(() => onAccountChange(() => isLeaving() || dropAccountScreens()), []);
  useEffect(() => onNavigation(() => isLeaving() && dropAccountScreens()), []);
}

/** The way on from a login that succeeded. Whoever left the form meanwhile stays where they went. */
export function leaveLogin(next: Href): void {
  // Its form has the same two documents to agree to.
  void acceptPrivacyConsent().catch(() => {});
  if (!getRootRoutes().some(isLoginForm)) return;
  // A screen returns to the tab that the login was asked for on.
  setRootRoutes([isTab(next) ? { name: TABS_ROUTE } : renewTabs()]);
  openRoute(next);
}

/**
 * Logs out and opens the login. When clearing fails it rejects, and the screen that asked stays to offer
 * another try, until it is left.
 */
export async function logOut(): Promise<void> {
  beginLeaving();
  await clearAccountSession();
  dropAccountScreens();
  openRoute('/login');
}
