/*
 * Builds the parts of one signup page in the order of their needs and joins their methods into a
 * single object. The page comes first, loading works on it, payment also gets loading, and the
 * remaining actions get all three. State is read through the page's own store, and `attend` is
 * kept back for `focus`.
 */
import type { SignupRouteParams } from '../kit/signup-params';
import { createSignupActions } from './signup-actions';
import { createSignupLoad } from './signup-load';
import { type SignupMeans, createSignupPage } from './signup-page';
import { createSignupPayment } from './signup-payment';

/** The squad signup page without its views: a snapshot, and all that can be done on it. */
export function createSquadSignup(address: SignupRouteParams, means: SignupMeans) {
  const page = createSignupPage(address, means);
  const load = createSignupLoad(page, means);
  const payment = createSignupPayment(page, means, load);
  const { attend, ...actions } = createSignupActions(page, means, load, payment);
  // Holds what `attend` returned at the last focus, for `blur` to call. It starts as an empty
  // function, so a blur before any focus has something to call.
  let endAttention = () => {};
  return {
    get: page.store.get,
    subscribe: page.store.subscribe,
    focus: () => {
      endAttention = attend();
      load.focus();
    },
    blur: () => {
      endAttention();
      load.blur();
    },
    reload: () => load.loadSquadSignup(),
    confirmRegistration: payment.confirmRegistration,
    resumeRegistration: payment.resumeRegistration,
    ...actions,
  };
}
export type SquadSignup = ReturnType<typeof createSquadSignup>;
