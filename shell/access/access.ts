import type { Href } from 'expo-router';

import { TEEN_MODE_KEY, clearStaleTeenMode, hasValidAccountSession, isTeenModeEnabled } from '@/core/account/lifecycle';
import { readSession } from '@/core/account/session';
import { getPlatformStorageItem } from '@/core/platform/storage';
import { normalizePathname } from '@/core/route-path';

const GuestPaths = ['/', '/login', '/policy-detail', '/home', '/voice', '/square', '/messages', '/me'];
/** These lead on by themselves: home, and to the real login where there is no other. */
const forwardingPaths = ['/+not-found', '/login/test-account'];

const isGuestPath = (path: string) => GuestPaths.includes(path) || forwardingPaths.includes(path);

/** "/" leads on to the events area, once it has shown its ad; a signup there asks to read the policies. */
const TeenModeAllowedPath = /^\/($|policy-detail$|events($|\/))/;

export type Visitor = { signedIn: boolean; teenMode: boolean };

/** Who is using the app now, as far as the routes care. */
export async function readVisitor(): Promise<Visitor> {
  const [session, teenFlag] = await Promise.all([
    readSession().catch(() => null),
    getPlatformStorageItem(TEEN_MODE_KEY).catch(() => null),
  ]);
  if (hasValidAccountSession(session)) return { signedIn: true, teenMode: isTeenModeEnabled(teenFlag) };
  await clearStaleTeenMode().catch(() => {});
  return { signedIn: false, teenMode: false };
}

/** What a visitor finds at a path: the screen, the way to the events area, or the login prompt. */
export function judgeRoute(visitor: Visitor, href: Href | string): 'open' | 'events only' | 'login needed' {
  const target = normalizePathname(href);
  if (visitor.signedIn) return visitor.teenMode && !TeenModeAllowedPath.test(target) ? 'events only' : 'open';
  return isGuestPath(target) ? 'open' : 'login needed';
}
