/*
 * Runs the real draw requests and session guard against a store and a service held in memory.
 * `kept` is what the store holds, `booked` what the service has accepted, and `sent` the calls in
 * their order. Faults are looked up during each call, so a test can set or clear them between two
 * attempts on the same stage.
 */
import { createAccountSessionGuard } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import type { Fields } from '@/core/api/readers';

import { type DrawMeans, createPlatformDrawRequests } from './draw-requests';
import { platformBusinessDate } from './records';
import { drawResult } from './test-replies';

export const wait = (ms = 10) => new Promise<void>((resolve) => setTimeout(resolve, ms));
export const DAY_MS = 86_400_000;

type Faults = {
  /** The draw never arrives. */
  request?: Error;
  /** It is booked, and its answer is lost or changed. */
  reply?: Error | object;
  /**
   * Makes the question fail even where a draw is booked, so its outcome stays unknown.
   */
  query?: Error;
  store?: 'forgets' | 'keeps';
};

/** The stored draw over a store and a service that take 10 ms for each way. */
export function drawStage() {
  const account = createAccountSessionGuard();
  const kept = new Map<string, string>();
  const booked = new Map<string, Fields>();
  const sent: string[] = [];
  const faults: Faults = {};
  let userId = 7;
  let requests = 0;

  // Renews the session along with the id, so work begun for the former user is no longer current.
  function signInAs(id: number) {
    userId = id;
    account.allowAccountSessionAccess();
  }
  signInAs(userId);

  const means: DrawMeans = {
    account,
    now: () => Date.now(),
    newRequestId: () => `request-${++requests}`,
    // The id is read after the wait, so a sign-in during that time is already seen.
    readSession: () => wait().then(() => ({ loginToken: 'token', userId })),
    storage: {
      get: (key) => wait().then(() => kept.get(key) ?? null),
      // 'forgets' still resolves without an error; only reading the key again reveals that nothing
      // was kept.
      set: (key, text) => wait().then(() => void (faults.store !== 'forgets' && kept.set(key, text))),
      remove: (key) => wait().then(() => void (faults.store !== 'keeps' && kept.delete(key))),
    },
    calls: {
      async drawPlatformLottery(request_id, _, version) {
        // Noted before the wait and the faults, so attempts that fail are listed too.
        sent.push(`draw ${request_id} v${version} by ${userId}`);
        await wait();
        if (faults.request) throw faults.request;
        // From here the draw counts: a fault before this line leaves nothing to find, one after it
        // leaves a result that a query returns.
        booked.set(request_id, drawResult({ request_id, business_date: platformBusinessDate() }));
        await wait();
        if (faults.reply instanceof Error) throw faults.reply;
        // A changed reply alters only this answer, while the booked result stays sound for the
        // next query.
        return { ...booked.get(request_id), ...faults.reply };
      },
      async getPlatformLotteryResult(request_id, _, version) {
        sent.push(`ask ${request_id} v${version}`);
        await wait();
        const result = booked.get(request_id);
        if (result && !faults.query) return result;
        // The code is text here, so the check for a missing result has to cope with that form.
        throw faults.query ?? Object.assign(new ApiError('抽奖记录不存在'), { businessCode: '35001' });
      },
    },
  };
  return { draws: createPlatformDrawRequests(means), means, kept, booked, sent, faults, signInAs };
}
