import type { Href, ImperativeRouter } from 'expo-router';

/** Where a screen was opened from, or, for one that was the first, somewhere sensible. */
export function goBack(router: ImperativeRouter, otherwise: Href = '/(tabs)/home'): void {
  if (router.canGoBack()) router.back();
  else router.dismissTo(otherwise);
}
