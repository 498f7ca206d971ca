import { type Href, useNavigationContainerRef, useRouter } from 'expo-router';
import { CommonActions } from 'expo-router/react-navigation';

import { createStore } from '@/core/store';

/** Changes with every login and log-out; the root stack is keyed by it, so no screen outlives its account. */
export const accountOnShow = createStore(0);

/** The account whose first route the guard has let pass; until then its screens are not even mounted. */
export const admittedAccount = createStore<number | null>(null);

/**
 * The way out of a login or a log-out. Only an untouched tab group is left, in the same step as the
 * new key: a screen that the earlier account had open would load once more, for the one that now counts.
 */
export function useLeaveAccountScreens(): (next: Href) => void {
  const router = useRouter();
  const navigation = useNavigationContainerRef();

  return (next) => {
    const stack = navigation.getRootState().routes[0]!.state as ReturnType<typeof navigation.getRootState>;
    const { key, name } = stack.routes[0]!;
    const tabs = { ...stack, index: 0, routes: [{ key, name }] };
    navigation.dispatchSync({ ...CommonActions.reset(tabs), target: stack.key });
    accountOnShow.set(accountOnShow.get() + 1);
    router.navigate(next);
  };
}
