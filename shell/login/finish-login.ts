import { completeAccountLogin } from '@/core/account/lifecycle';
import { DEFAULT_LOGIN_RETURN_URL, resolveLoginSuccessRoute } from '@/core/account/login-return';
import type { SessionRecord } from '@/core/account/session';
import { prefetchHomeData, waitForHomePrefetch } from '@/core/commerce/home-prefetch';

import { leaveLogin } from '../access/account-on-show';

/** Stores the session and leads to where the login was asked for; the home tab opens with its data. */
export async function finishLogin(session: SessionRecord, returnUrl: unknown): Promise<void> {
  await completeAccountLogin(session);
  const next = resolveLoginSuccessRoute(returnUrl);
  if (next === DEFAULT_LOGIN_RETURN_URL) {
    prefetchHomeData({ force: true }).catch(() => {});
    await waitForHomePrefetch();
  }
  leaveLogin(next as never);
}
