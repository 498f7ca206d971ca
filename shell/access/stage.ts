import { createStore, updaterOf } from '@/core/store';

type Route = { name: string };

/**
 * What of the root stack may be mounted, and for whom: screens load data as soon as they are.
 *
 * | state       | begins when                           | mounted are                                          |
 * | ----------- | ------------------------------------- | ---------------------------------------------------- |
 * | waiting     | the app starts                        | none that needs to know who is signed in             |
 * | admitted    | the guard lets a route pass           | all                                                  |
 * | leaving     | a log-out begins                      | all: the screen that asked has to tell of a failure  |
 * | signing in  | the account changes                   | the form, until the guard lets any other route pass  |
 */
export type Stage = {
  is: 'waiting' | 'admitted' | 'leaving' | 'signing in';
  /** Counts the changes of account; the root stack's screens are keyed by it, so none outlives its account. */
  account: number;
};

export const stage = createStore<Stage>({ is: 'waiting', account: 0 });
const update = updaterOf(stage);

export const isLoginForm = (route: Route) => route.name.startsWith('login/');

/** A form must still be there to tell why its login failed, and with it the policy that is being read. */
export const outlivesAccount = (route: Route) => isLoginForm(route) || route.name === 'policy-detail';

export function mayMount(route: Route, is: Stage['is'], hasAnsweredConsent: boolean): boolean {
  if (route.name === 'policy-detail') return true;
  if (route.name === 'index') return hasAnsweredConsent;
  return is === 'signing in' ? isLoginForm(route) : is !== 'waiting';
}

/** For the guard, which has let a route of this account pass. */
export function admit(account: number, isAtLogin: boolean): void {
  const now = stage.get();
  // The form that brought an account still has to say where that account goes.
  const isEarly = now.is === 'signing in' && isAtLogin;
  if (now.account === account && now.is !== 'leaving' && !isEarly) update({ is: 'admitted' });
}

export const beginLeaving = () => update({ is: 'leaving' });

export function changeAccount(): void {
  const { is, account } = stage.get();
  stage.set({ is: is === 'waiting' ? is : 'signing in', account: account + 1 });
}
