// What `useNavigationContainerRef` hands out; an account changes outside components.
import { navigationRef } from 'expo-router/build/global-state/navigationRef';
import { CommonActions, type NavigationState, StackActions } from 'expo-router/react-navigation';
import { useEffect } from 'react';

export const TABS_ROUTE = '(tabs)';

/** Without a key it is a new one. */
type Route = { name: string; key?: string; state?: { index?: number; routes: Route[]; history?: unknown[] } };

const rootStack = () => navigationRef.current?.getRootState().routes[0]?.state as NavigationState | undefined;

export const getRootRoutes = (): Route[] => rootStack()?.routes ?? [];

export function setRootRoutes(routes: Route[]): void {
  const stack = rootStack();
  if (!stack) return;
  const next = { ...stack, index: routes.length - 1, routes } as NavigationState;
  navigationRef.dispatchSync({ ...CommonActions.reset(next), target: stack.key });
}

/** Tabs that load anew, with the same one on show and 首页 before it. */
export function renewTabs(): Route {
  const state = getRootRoutes().find(({ name }) => name === TABS_ROUTE)?.state;
  const tab = state?.routes[state.index ?? 0];
  if (!tab) return { name: TABS_ROUTE };
  const routes = [...new Set(['home', tab.name])].map((name) => ({ name, key: name }));
  const history = routes.map(({ key }) => ({ type: 'route', key }));
  return { name: TABS_ROUTE, state: { index: routes.length - 1, routes, history } };
}

/** Leaves the screen on show, whatever was opened inside it. */
export function popRootRoute(): void {
  const stack = rootStack();
  if (stack) navigationRef.dispatchSync({ ...StackActions.pop(), target: stack.key });
}

/** Returns the end of the subscription. */
export const onNavigation = (listener: () => void) => navigationRef.addListener('state', listener);

let haveTabsBeenShown = false;

/** The router lays tabs on top where it finds none to go back to, or is told to replace: what is beneath goes. */
export function useTabsAtTheBottom(): void {
  useEffect(() => {
    function look() {
      const routes = getRootRoutes();
      const tabs = routes.map(({ name }) => name).lastIndexOf(TABS_ROUTE);
      if (tabs > 0) setRootRoutes(routes.slice(tabs));
      haveTabsBeenShown ||= routes.at(-1)?.name === TABS_ROUTE;
    }
    haveTabsBeenShown = false;
    look();
    return onNavigation(look);
  }, []);
}

const isFirstWithin = ({ state }: Route): boolean => !state || (!state.index && isFirstWithin(state.routes[0]!));

/** A link lays tabs under the screen that it opens, from which nobody has come. A teenager has none there. */
export function isOpenedByLink(): boolean {
  const [bottom, onShow, ...others] = getRootRoutes();
  if (haveTabsBeenShown || bottom?.name !== TABS_ROUTE) return false;
  return !!onShow && others.length === 0 && isFirstWithin(onShow);
}
