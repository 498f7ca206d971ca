import { type Href, router } from 'expo-router';
// What `useNavigationContainerRef` hands out; this is called outside components too.
import { navigationRef } from 'expo-router/build/global-state/navigationRef';
import { type NavigationState, StackActions } from 'expo-router/react-navigation';

import { normalizePathname } from '@/core/route-path';

const TABS = ['/home', '/voice', '/square', '/messages', '/me'];
export const isTab = (href: Href) => TABS.includes(normalizePathname(href));

/** Lies among the tabs, but is opened like a screen of its own, with a way back. */
const PUBLISH = '/publish';

/** The route that was opened last, for as long as it is on its way or on show. */
let latest: { address: string; navigation: unknown; forget: () => void } | undefined;

const screenOnShow = () => (navigationRef.current?.getCurrentRoute() as { key: string } | undefined)?.key;

function remember(address: string) {
  latest?.forget();
  const navigation = navigationRef.current;
  if (!navigation) return;

  // The screen it was opened from, then its own; a third means that the user has moved on.
  const screens = [screenOnShow()];
  const stop = navigation.addListener('state', () => {
    if (screenOnShow() !== screens.at(-1)) screens.push(screenOnShow());
    if (screens.length > 2) forget();
  });
  function forget() {
    stop();
    latest = undefined;
  }
  latest = { address, navigation, forget };
}

/** First back to the tab beneath, then on from there: else the new screen takes the place of that tab. */
function openAmongTabs(href: Href) {
  const stack = navigationRef.current?.getRootState().routes[0]?.state as NavigationState | undefined;
  if (stack) navigationRef.dispatchSync({ ...StackActions.popTo('(tabs)'), target: stack.key });
  router.navigate(href, { withAnchor: true });
}

/**
 * The one way to open a route: as a new screen, and only once, although a page still takes taps while
 * the next slides over it. A tab is gone back to. The router's `push` would open twice and lay tabs on
 * tabs; its `navigate` would hand other parameters to the screen on show.
 */
export function openRoute(href: Href): void {
  if (isTab(href)) return router.dismissTo(href);
  if (normalizePathname(href) === PUBLISH) return openAmongTabs(href);
  const address = JSON.stringify(href);
  // Android may mount the app anew without starting its scripts anew.
  if (address === latest?.address && latest.navigation === navigationRef.current) return;
  remember(address);
  router.push(href);
}
