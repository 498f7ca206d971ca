import type { Href, ImperativeRouter } from 'expo-router';

import { buildLoginReturnUrl } from '@/core/account/login-return';
import { createStore } from '@/core/store';

import { judgeRoute, readVisitor } from './access';

/** The login prompt asked for, with the path to come back to; the root's guard shows it. */
export const loginPrompt = createStore<{ returnUrl: string } | null>(null);

export function showGlobalLoginPrompt(path: Href = '/home'): void {
  loginPrompt.set({ returnUrl: buildLoginReturnUrl(path) });
}

/** Opens a screen if this visitor may see it; tells whether it did. */
export async function pushProtectedRoute(router: ImperativeRouter, href: Href): Promise<boolean> {
  const path = typeof href === 'string' ? href : href.pathname;
  switch (judgeRoute(await readVisitor(), path)) {
    case 'open':
      router.push(href);
      return true;
    case 'events only':
      router.replace('/events');
      return false;
    case 'login needed':
      showGlobalLoginPrompt(href);
      return false;
  }
}
