// For the tests that drive a signup page at random: a bad network, a slow store and two accounts, all from one seed.
import { createAccountSessionGuard } from '@/core/account/guard';
import type { SessionRecord } from '@/core/account/session';
import { ApiError } from '@/core/api/api-error';
import type { Fields } from '@/core/api/readers';
import type { api } from '@/core/api/request';
import type { KeyedStorage } from '@/core/platform/keyed-storage';

import type { RegistrationFeeSnapshot } from '../fees';

export const STORM_USERS = [7, 8] as const;

/** Answers one request with an envelope; `kind` is the last segment of its path. */
type Ledger = (kind: string, sent: Fields, userId: number) => unknown;

/** A breakdown that adds up, without coupons. */
export const plainFee = (unitFee: number, userIds: readonly number[]): RegistrationFeeSnapshot => ({
  original_amount_diamonds: unitFee * userIds.length,
  discount_diamonds: 0,
  unit_fee_diamonds: unitFee,
  member_count: userIds.length,
  member_fees: userIds.map((user_id) => ({
    user_id,
    fee_diamonds: unitFee,
    discount_diamonds: 0,
    amount_diamonds: unitFee,
    coupon_id: 0,
    coupon_title: '',
  })),
});

/** Lets everything run that waits for nothing but other promises. */
const settle = () => new Promise<void>((done) => process.nextTick(done));

const overTheWire = <T>(value: T): T => JSON.parse(JSON.stringify(value));

/** Nothing that is asked of the network, the store or the account happens before `step` lets it. */
export function createStorm(seed: number, ledger: Ledger) {
  let state = Math.imul(seed + 1, 0x9e3779b1);
  const random = () => (state = (Math.imul(state, 1664525) + 1013904223) >>> 0) / 2 ** 32;
  const below = (count: number) => Math.floor(random() * count);

  let isCalm = false;
  const waiting: (() => unknown)[] = [];
  /** Requests that the client has given up on, or that the browser sent twice: they arrive when they like. */
  const strays: (() => unknown)[] = [];
  const turn = () => new Promise<void>((go) => waiting.push(go));

  const texts = new Map<string, string>();
  const storage: KeyedStorage = {
    get: (key) => turn().then(() => texts.get(key) ?? null),
    set: (key, text) => turn().then(() => void texts.set(key, text)),
    remove: (key) => turn().then(() => void texts.delete(key)),
  };

  const guard = createAccountSessionGuard();
  guard.allowAccountSessionAccess();
  let userId: number = STORM_USERS[0];
  async function readSession(): Promise<SessionRecord | null> {
    const ticket = guard.beginAccountSessionRead();
    await turn();
    const session = { userId, loginToken: `token-${userId}`, nickname: '', avatar: '', openId: '' };
    return guard.isAccountSessionReadCurrent(ticket) ? session : null;
  }

  async function send(path: string, sent: unknown, token = '') {
    const arrive = () => ledger(path.split('/').at(-1)!, overTheWire(sent as Fields), Number(token.split('-')[1]));
    await turn();
    // A change is where it hurts, and most reads must pass for a run to get that far.
    const isChange = /submit|withdraw|create|discard/.test(path);
    const fate = isCalm ? 'good' : FATES[below(FATES.length * (isChange ? 2 : 8))];
    if (fate === 'refused') return { code: 0, msg: '系统繁忙' };
    if (fate === 'late' || fate === 'twice') strays.push(arrive);
    if (fate === 'lost' || fate === 'late') throw new ApiError('请求超时');
    const reply = overTheWire(arrive());
    await turn();
    if (fate === 'unanswered') throw new ApiError('网络请求失败');
    return reply;
  }

  const client: Pick<typeof api, 'get' | 'post'> = {
    get: (path, options) => send(path, options?.query ?? {}, options?.token),
    post: (path, body, options) => send(path, body, options?.token),
  };

  /** One of the things that wait happens. */
  async function step() {
    const from = strays.length > 0 && (isCalm || below(25) === 0) ? strays : waiting;
    from.splice(below(from.length), 1)[0]?.();
    await settle();
  }

  let ids = 0;
  return {
    below,
    pick: <T>(choices: readonly T[]) => choices[below(choices.length)]!,
    uuid: () => `request-${++ids}`,
    storage,
    client,
    account: { ...guard, readSession },
    userId: () => userId,
    step,

    switchAccount: () => {
      userId = STORM_USERS.find((other) => other !== userId)!;
      guard.allowAccountSessionAccess();
    },

    /** The network is good from here on, and everything that is on its way arrives. */
    calm: async () => {
      isCalm = true;
      await settle();
      while (waiting.length + strays.length > 0) await step();
    },
  };
}

const FATES = ['lost', 'unanswered', 'late', 'twice', 'refused'] as const;
