import type { Href } from 'expo-router';

/** The bare path: no query or fragment, no "(group)" segments, no slash at the end. */
export function normalizePathname(href: Href | string): string {
  const path = typeof href === 'string' ? href : href.pathname;
  const segments = path.split(/[?#]/, 1)[0]!.split('/');
  return `/${segments.filter((segment) => segment && !/^\(.*\)$/.test(segment)).join('/')}`;
}
