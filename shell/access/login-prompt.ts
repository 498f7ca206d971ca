import type { Href, ImperativeRouter } from 'expo-router';

import { onAccountChange } from '@/core/account/account-change';
import { buildLoginReturnUrl } from '@/core/account/login-return';
import { createStore } from '@/core/store';
import { openRoute } from '@/ui/page/open-route';

import { judgeRoute, readVisitor } from './access';

/** The login prompt asked for, which the root's guard shows. Without a path the login leads back to the route on show. */
export const loginPrompt = createStore<{ returnUrl?: string } | null>(null);
onAccountChange(() => loginPrompt.set(null));

export function showGlobalLoginPrompt(path?: Href): void {
  loginPrompt.set(path ? { returnUrl: buildLoginReturnUrl(path) } : {});
}

/** Opens a screen if this visitor may see it; tells whether it did. */
export async function pushProtectedRoute(router: ImperativeRouter, href: Href): Promise<boolean> {
  switch (judgeRoute(await readVisitor(), href)) {
    case 'open':
      openRoute(href);
      return true;
    case 'events only':
      router.replace('/events');
      return false;
    case 'login needed':
      showGlobalLoginPrompt(href);
      return false;
  }
}
