/*
 * Turns the click action of a splash ad into a target that the app can act on. The type picks a
 * resolver, which reads the loose fields and checks each address before it passes on. Whatever
 * doesn't hold up becomes "finish", so a badly filled ad merely ends and nothing throws for a
 * malformed address.
 */
import type { Href } from 'expo-router';

import { readText } from '@/core/api/envelope';
import { isWhole } from '@/core/api/readers';

import type { SplashAdClickAction } from './splash-ad';

/** Where a tap on the ad leads; "finish" only ends it. */
export type SplashAdTarget =
  | { kind: 'finish' }
  | { kind: 'native_route'; href: Href }
  | { kind: 'web_url'; url: string }
  | { kind: 'third_app'; scheme: string | null; universalLink: string | null; fallbackUrl: string | null }
  | { kind: 'mini_program'; appId: string; path: string; envVersion: string; fallbackUrl: string | null };

const FINISH: SplashAdTarget = { kind: 'finish' };

const openRoutes = ['/circle/details', '/events', '/events/detail', '/home'];
const miniProgramVersions = ['release', 'trial', 'develop'];

const APP_ADDRESS = /^[a-z][a-z\d+.-]*:\/\/\S+$/i;
/** These run code, or read what only this app may read. */
const UNSAFE_SCHEME = /^(javascript|data|file|content|intent):/i;

function readWebAddress(value: unknown): string | null {
  const text = readText(value);
  try {
    // `new URL` throws on an empty or relative text, which the catch turns into null. The text is
    // returned as it was written, not as the parser would spell it.
    const { protocol, hostname } = new URL(text);
    return ['http:', 'https:'].includes(protocol) && hostname ? text : null;
  } catch {
    return null;
  }
}

function readAppAddress(value: unknown): string | null {
  const text = readText(value);
  return APP_ADDRESS.test(text) && !UNSAFE_SCHEME.test(text) ? text : null;
}

/** The path is compared as it is written: "//host/events" would leave the app. */
function resolveRoute(value: string): SplashAdTarget {
  const href = value.trim();
  // "/events/detail?id=3" is compared as "/events/detail" but opened with its query. "/events/"
  // isn't in the list and ends the ad.
  const path = href.split(/[?#]/, 1)[0]!;
  return openRoutes.includes(path) ? { kind: 'native_route', href: href as Href } : FINISH;
}

function resolvePost(id: unknown): SplashAdTarget {
  if (!isWhole(id, 1)) return FINISH;
  return { kind: 'native_route', href: { pathname: '/circle/details', params: { id: String(id) } } };
}

function resolveApp(target: Record<string, unknown>): SplashAdTarget {
  const scheme = readAppAddress(target.scheme);
  const universalLink = readWebAddress(target.universal_link);
  const fallbackUrl = readWebAddress(target.fallback_url);
  // One usable address is enough; the others stay null.
  return scheme || universalLink || fallbackUrl ? { kind: 'third_app', scheme, universalLink, fallbackUrl } : FINISH;
}

function resolveMiniProgram(target: Record<string, unknown>): SplashAdTarget {
  const appId = readText(target.app_id);
  const path = readText(target.path);
  const envVersion = readText(target.env_version);
  // An app id, a path from the root and a known version are all required, whereas an unusable
  // fallback only becomes null.
  if (!appId || !path.startsWith('/') || !miniProgramVersions.includes(envVersion)) return FINISH;
  return { kind: 'mini_program', appId, path, envVersion, fallbackUrl: readWebAddress(target.fallback_url) };
}

/** Whoever books an ad may lead the user out of the app, but only to a few places within it. */
export function resolveSplashAdClick({ type, value, target = {} }: SplashAdClickAction): SplashAdTarget {
  switch (type) {
    case 'native_route':
      return resolveRoute(value);
    case 'post':
    case 'square_dynamic':
      return resolvePost(target.id);
    case 'web_url': {
      const url = readWebAddress(value);
      return url ? { kind: 'web_url', url } : FINISH;
    }
    case 'third_app':
      return resolveApp(target);
    case 'mini_program':
      return resolveMiniProgram(target);
    default:
      return FINISH;
  }
}
