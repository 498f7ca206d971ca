import type { Href, ImperativeRouter } from 'expo-router';

/**
 * Where a screen was opened from, or, for one that was the first, somewhere sensible. A screen opened
 * by a link is not the first: the tabs lie under it, and back leads to them.
 */
export function goBack(router: ImperativeRouter, otherwise: Href = '/(tabs)/home'): void {
  if (router.canGoBack()) router.back();
  else router.dismissTo(otherwise);
}
