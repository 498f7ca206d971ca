import { onAccountChange } from '@/core/account/account-change';
import { isLostAnswer } from '@/core/errors';
import { secondTouch } from '@/core/second-touch';
import { createStore } from '@/core/store';

import type { MallCheckout, createMallOrder } from '../api';
import { type MallRequestIdHolder, clearMallCheckoutRequestId, getMallCheckoutRequestId } from '../rules';

export type MallOrderCreateRequest = Parameters<typeof createMallOrder>[0];

/** `open`: sent, and nobody knows what became of it. `placed`: the order exists, and its goods are still on show. */
type OrderPhase = 'free' | 'sending' | 'open' | 'placed';

export type OrderOutcome = { is: 'created'; orderNo: string } | { is: 'refused' | 'open'; error: unknown };

/** Makes at most one order of any number of presses: until the service has answered, each sends what the first did. */
export function createOrderAttempt(createOrder: typeof createMallOrder, makeId: () => string) {
  const phase = createStore<OrderPhase>('free');
  const holder: MallRequestIdHolder = { current: null };
  let unanswered: MallOrderCreateRequest | null = null;

  async function ask(checkout: MallCheckout): Promise<OrderOutcome> {
    try {
      unanswered ??= { ...checkout, requestId: getMallCheckoutRequestId(holder, makeId) };
      const orderNo = await createOrder(unanswered);
      unanswered = null;
      clearMallCheckoutRequestId(holder);
      return { is: 'created', orderNo };
    } catch (error) {
      if (!isLostAnswer(error)) unanswered = null;
      return { is: unanswered ? 'open' : 'refused', error };
    }
  }

  return {
    get: phase.get,
    subscribe: phase.subscribe,

    /** Null where there is nothing to tell: the press came too soon, or the account has changed since. */
    async send(checkout: MallCheckout): Promise<OrderOutcome | null> {
      if (phase.get() === 'sending' || phase.get() === 'placed') return null;
      phase.set('sending');
      const tapped = secondTouch();
      let isSameAccount = true;
      const stopListening = onAccountChange(() => (isSameAccount = false));
      const outcome = await ask(checkout);
      await tapped;
      stopListening();
      phase.set(PHASE_AFTER[outcome.is]);
      return isSameAccount ? outcome : null;
    },

    /** After an order, lets the next one be made. An unanswered one stays as it is. */
    startOver() {
      if (phase.get() === 'placed') phase.set('free');
    },
  };
}

const PHASE_AFTER = { created: 'placed', refused: 'free', open: 'open' } as const;
