import type { Href, ImperativeRouter } from 'expo-router';

import { isOpenedByLink } from './access/root-stack';

/** Where a screen was opened from, or, for one that a link has opened, somewhere sensible. */
export function goBack(router: ImperativeRouter, otherwise: Href = '/(tabs)/home'): void {
  if (router.canGoBack() && !isOpenedByLink()) router.back();
  else router.dismissTo(otherwise);
}
