import { parseJson } from '@/core/api/envelope';
import { asNumberOrNull, asRecord, isWhole, recordOf } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { type KeyedStorage, safeKeyPart } from '@/core/platform/keyed-storage';
import { createStore, updaterOf } from '@/core/store';
import { createStoredAttempt } from '@/core/stored-attempt';
import type * as api from '@/features/home-netbar/api';
import { canClearNetbarPendingRequest } from '@/features/home-netbar/lottery-rules';
import type { NetbarRestockPending } from '@/features/home-netbar/records';

import type { OwnerPanelProps } from '../panel';
import { FAILED, type Guard, type Operations } from './operations';
import type { PoolPrize } from './pool';

const MALFORMED = '补库存请求记录异常，请联系客服';

export type RestockMeans = {
  calls: Pick<typeof api, 'restockNetbarPrize'>;
  storage: KeyedStorage;
  newRequestId: () => string;
};

type RestockIntent = { prize_id: number; quantity: number; name: string };

type RestockState = {
  /** No restock begins before the store has told whether one is pending. */
  isRestored: boolean;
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

type Panel = OwnerPanelProps & {
  operations: Operations;
  isLimited: () => boolean;
  reload: () => Promise<void>;
};

export type Restock = ReturnType<typeof createRestock>;

/**
 * Adding stock twice would give prizes away that nobody has. So the request is stored before it is sent, and is the
 * only one of this account and venue until the service has confirmed it or refused it for good.
 */
export function createRestock({ venueId, accountKey, operations, isLimited, reload }: Panel, means: RestockMeans) {
  const key = `netbar_restock_pending_${safeKeyPart(accountKey)}_${venueId}`;
  const stored = createStoredAttempt(means.storage, key, parsePending);
  const state = createStore<RestockState>({ isRestored: false, intent: null, pending: null });
  /** As typed, by prize. */
  const quantities = createStore<Record<number, string>>({});

  const change = updaterOf(state);

  async function begin({ prize_id, quantity }: RestockIntent, isCurrent: Guard) {
    const pending = { prize_id, quantity, request_id: means.newRequestId() };
    await stored.save(pending, MALFORMED);
    if (isCurrent()) change({ pending });
  }

  /** Gives the way to tell of a final outcome; throws where the request stays open. */
  async function send(pending: NetbarRestockPending): Promise<() => void> {
    try {
      const { prize_id, stock } = readReply(await means.calls.restockNetbarPrize(pending));
      if (prize_id === null || stock === null) throw new Refusal(FAILED);
      return () => operations.confirm(`补库存已确认，奖品${prize_id}当前库存${stock}`);
    } catch (error) {
      if (!canClearNetbarPendingRequest('restock', error)) throw error;
      return () => operations.complain('奖品已不在当前生效奖池，本次未增加库存。请从最新奖池重新选择奖品。');
    }
  }

  async function settle(pending: NetbarRestockPending, isCurrent: Guard) {
    const tell = await send(pending);
    if (!isCurrent()) return;
    if (!(await stored.clear())) throw new Refusal(FAILED);
    if (!isCurrent()) return;
    change({ pending: null, intent: null });
    tell();
    await reload();
  }

  return {
    state,
    quantities,

    restore: async (isCurrent: Guard) => {
      change({ isRestored: false });
      const pending = await stored.read();
      if (isCurrent()) change({ pending, isRestored: true });
    },

    type: (prizeId: number, text: string) => quantities.set({ ...quantities.get(), [prizeId]: text }),

    propose: ({ id, name }: PoolPrize) => {
      const typed = quantities.get()[id] ?? '';
      const quantity = Number(typed);
      if (/^[1-9]\d*$/.test(typed) && Number.isSafeInteger(quantity))
        change({ intent: { prize_id: id, quantity, name } });
      else operations.complain('补库存数量须为正整数');
    },

    cancel: () => change({ intent: null }),

    /** Sends the pending request again, or else a new one for what was proposed. */
    restock: async () => {
      const { isRestored, pending: earlier, intent } = state.get();
      if (isLimited() || !isRestored || !(earlier || intent)) return;
      await operations.run(async (isCurrent) => {
        if (!earlier && intent) await begin(intent, isCurrent);
        const { pending } = state.get();
        if (pending && isCurrent()) await settle(pending, isCurrent);
      });
    },
  };
}
