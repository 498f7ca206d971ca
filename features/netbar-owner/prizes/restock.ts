import { parseJson } from '@/core/api/envelope';
import { asNumberOrNull, asRecord, isWhole, recordOf } from '@/core/api/readers';
import { Refusal, errorText, isLostAnswer } from '@/core/errors';
import type { LoadAccount } from '@/core/loading/loader';
import { type KeyedStorage, safeKeyPart } from '@/core/platform/keyed-storage';
import { createStore, updaterOf } from '@/core/store';
import { createStoredAttempt } from '@/core/stored-attempt';
import { canClearNetbarPendingRequest } from '@/features/home-netbar/lottery-rules';

import type * as api from '../api';
import type { OwnerPanelProps } from '../panel';
import type { NetbarRestockPending } from '../records';
import { FAILED, type PoolPrize } from './pool';

const MALFORMED = '补库存请求记录异常，请联系客服';

export type RestockMeans = {
  calls: Pick<typeof api, 'restockNetbarPrize'>;
  storage: KeyedStorage;
  account: LoadAccount;
  newRequestId: () => string;
  toast: (toast: { message: string; type: 'success' | 'error' }) => void;
  tellFailure: (error: unknown, fallback: string) => void;
};

/** The pool on show, whose prizes are restocked. */
type Pool = {
  putStock: (prizeId: number, stock: number) => void;
  /** Keeps its failure to itself: it must not be taken for that of the restock. */
  readAgain: () => Promise<unknown>;
};

type RestockIntent = { prize_id: number; quantity: number; name: string };

type RestockState = {
  isBusy: boolean;
  /** No restock begins before the store has told whether one is pending. */
  isRestored: boolean;
  /** Why it could not tell. */
  failure: string;
  /** What the owner is asked to confirm. */
  intent: RestockIntent | null;
  pending: NetbarRestockPending | null;
};

/** Null where none is pending. What can't be read may have been performed, so it is never passed over. */
function parsePending(stored: string | null): NetbarRestockPending | null {
  if (!stored) return null;
  const { prize_id, quantity, request_id } = asRecord(parseJson(stored)) ?? {};
  const hasRequestId = typeof request_id === 'string' && /^[\w-]{8,64}$/.test(request_id);
  if (!isWhole(prize_id, 1) || !isWhole(quantity, 1) || !hasRequestId) throw new Refusal(MALFORMED);
  return { prize_id, quantity, request_id };
}

const readReply = recordOf({ prize_id: asNumberOrNull, stock: asNumberOrNull });

export type Restock = ReturnType<typeof createRestock>;

/**
 * Adding stock twice would give prizes away that nobody has. So the request is stored before it is sent, and is the
 * only one of this account and venue until the service has confirmed it or refused it for good.
 */
export function createRestock({ venueId, accountKey }: OwnerPanelProps, pool: Pool, means: RestockMeans) {
  const { account, toast } = means;
  const key = `netbar_restock_pending_${safeKeyPart(accountKey)}_${venueId}`;
  const stored = createStoredAttempt(means.storage, key, parsePending);
  const state = createStore<RestockState>({
    isBusy: false,
    isRestored: false,
    failure: '',
    intent: null,
    pending: null,
  });
  /** As typed, by prize. */
  const quantities = createStore<Record<number, string>>({});
  let generation = 0;

  const change = updaterOf(state);

  /** Asked after every wait: once the panel has gone or the account has changed, nothing more may happen. */
  function guard() {
    const own = generation;
    const ticket = account.beginAccountSessionRead();
    return () => own === generation && account.isAccountSessionReadCurrent(ticket);
  }

  /** Another window may have stored one since this panel opened: that goes first. */
  async function begin({ prize_id, quantity }: RestockIntent) {
    const earlier = await stored.read();
    const pending = earlier ?? { prize_id, quantity, request_id: means.newRequestId() };
    if (!earlier) await stored.save(pending, MALFORMED);
    return pending;
  }

  /** Null after a refusal for good; throws where the request stays open. */
  async function send(pending: NetbarRestockPending) {
    try {
      const { prize_id, stock } = readReply(await means.calls.restockNetbarPrize(pending));
      if (prize_id === null || stock === null) throw new Refusal(FAILED);
      return { prize_id, stock };
    } catch (error) {
      if (canClearNetbarPendingRequest('restock', error)) return null;
      throw error;
    }
  }

  async function carryOut(isCurrent: () => boolean) {
    const { pending: earlier, intent } = state.get();
    const pending = earlier ?? (intent && (await begin(intent)));
    if (!pending || !isCurrent()) return;
    change({ pending });
    const done = await send(pending);
    if (!isCurrent()) return;
    if (!(await stored.clear(pending))) throw new Refusal(FAILED);
    if (!isCurrent()) return;
    // One that another window had stored leaves this window's question open.
    const isIntended = pending.prize_id === intent?.prize_id && pending.quantity === intent.quantity;
    change({ pending: null, intent: isIntended ? null : intent });
    if (done) {
      pool.putStock(done.prize_id, done.stock);
      toast({ type: 'success', message: `补库存已确认，奖品${done.prize_id}当前库存${done.stock}` });
    } else {
      toast({ type: 'error', message: '奖品已不在当前生效奖池，本次未增加库存。请从最新奖池重新选择奖品。' });
    }
    await pool.readAgain();
  }

  function tellOfFailure(error: unknown) {
    if (!state.get().pending || !isLostAnswer(error)) return means.tellFailure(error, FAILED);
    toast({ type: 'error', message: `${errorText(error, '补库存中断')}，可能已增加库存，请点击重试原补库存请求` });
    void pool.readAgain();
  }

  return {
    state,
    quantities,

    restore: async () => {
      const isCurrent = guard();
      change({ isRestored: false, failure: '' });
      try {
        const pending = await stored.read();
        if (isCurrent()) change({ pending, isRestored: true });
      } catch (error) {
        if (isCurrent()) change({ failure: errorText(error, FAILED) });
      }
    },

    /** What was on its way stays in the store, for the next visit. */
    stop: () => {
      generation += 1;
    },

    type: (prizeId: number, text: string) => quantities.set({ ...quantities.get(), [prizeId]: text }),

    propose: ({ id, name }: PoolPrize) => {
      const typed = quantities.get()[id] ?? '';
      const quantity = Number(typed);
      if (/^[1-9]\d*$/.test(typed) && Number.isSafeInteger(quantity))
        change({ intent: { prize_id: id, quantity, name } });
      else toast({ type: 'error', message: '补库存数量须为正整数' });
    },

    cancel: () => change({ intent: null }),

    /** Sends the pending request again, or else a new one for what was proposed. */
    restock: async () => {
      const { isBusy, isRestored, pending, intent } = state.get();
      if (isBusy || !isRestored || !(pending || intent)) return;
      change({ isBusy: true });
      const isCurrent = guard();
      await carryOut(isCurrent).catch((error: unknown) => isCurrent() && tellOfFailure(error));
      change({ isBusy: false });
    },
  };
}
