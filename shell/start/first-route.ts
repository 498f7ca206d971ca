import type { Href } from 'expo-router';

import { captureInviteReferrerId } from '@/core/account/invite-referrer';
import { waitForHomePrefetch } from '@/core/home/prefetch';

import { readVisitor } from '../access/access';
import { buildWechatH5LoginRoute } from '../login/wechat-web-login';
import { privacyConsent } from './privacy-consent';

export const HOME: Href = '/(tabs)/home';

/** What the link that opened the app may carry; a repeated parameter arrives as a list and counts as none. */
export type StartLink = { daren_id?: string | string[]; code?: string | string[]; state?: string | string[] };

const single = (value: StartLink[keyof StartLink]) => (typeof value === 'string' ? value : '');

/** Where a start leads; any trouble on the way leads to the login. */
export async function findFirstRoute(link: StartLink): Promise<Href> {
  if (privacyConsent.get() === 'declined') return HOME;
  const login = buildWechatH5LoginRoute({ code: single(link.code), state: single(link.state) });
  try {
    await captureInviteReferrerId(single(link.daren_id));
    // A code fresh from WeChat is a wish to sign in, whoever is signed in now.
    if (single(link.code).trim()) return login;
    const visitor = await readVisitor();
    if (!visitor.signedIn) return login;
    if (visitor.teenMode) return '/events';
    await waitForHomePrefetch();
    return HOME;
  } catch {
    return login;
  }
}
