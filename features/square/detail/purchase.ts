import { wasRefused } from '@/core/api/api-error';
import { errorText } from '@/core/errors';
import { createStore, updaterOf } from '@/core/store';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { showAppToast } from '@/ui/overlay/toast';

import { buySquareCate, buySquareGoods } from '../api';
import type { SquareGoods } from '../records';
import { type LockType, getSquareDetailLockType } from './rules';
import type { HeldPost } from './use-post';
import { requireViewer } from './viewer';

const LOW_BALANCE = '余额不足';
const FAILED = '购买失败';

type PurchaseState = {
  /** The lock whose price waits for a yes. */
  asking: LockType;
  purchasingLockType: LockType;
  isBalanceLow: boolean;
};

export type Purchase = ReturnType<typeof createPurchase>;

/** Paying for a locked post, or for the circle that it lies in. */
export function createPurchase(id: string, { current, reload }: Pick<HeldPost, 'current' | 'reload'>) {
  const state = createStore<PurchaseState>({ asking: '', purchasingLockType: '', isBalanceLow: false });
  const update = updaterOf(state);
  let isBusy = false;
  /** A payment has gone out, and neither a refusal nor a fresh record has told what came of it. */
  let mayHavePaid = false;

  async function alone(work: () => Promise<void>) {
    if (isBusy) return;
    isBusy = true;
    try {
      await work();
    } catch (error) {
      if (errorText(error, FAILED) !== LOW_BALANCE) return toastFailure(error, FAILED);
      showAppToast({ type: 'warning', message: LOW_BALANCE });
      update({ isBalanceLow: true });
    } finally {
      isBusy = false;
      update({ purchasingLockType: '' });
    }
  }

  async function lookAgain() {
    if (await reload()) mayHavePaid = false;
  }

  /** The post, if this lock is still on it and can be paid for. */
  function payable(lock: LockType): SquareGoods | null {
    const post = current();
    if (!post || mayHavePaid || getSquareDetailLockType(post) !== lock) return null;
    if (lock === 'post' || post.cate_id) return post;
    showAppToast({ type: 'error', message: '圈子信息无效' });
    return null;
  }

  async function ask(lock: LockType) {
    if (!(await requireViewer(id))) return;
    if (mayHavePaid) {
      update({ purchasingLockType: lock });
      await lookAgain();
    }
    if (payable(lock)) update({ asking: lock });
  }

  async function pay(lock: LockType) {
    update({ asking: '', purchasingLockType: lock });
    const viewer = await requireViewer(id);
    const post = viewer && payable(lock);
    if (!post) return;

    const { token } = viewer;
    mayHavePaid = true;
    try {
      const reply = await (lock === 'circle'
        ? buySquareCate({ id: post.cate_id, token })
        : buySquareGoods({ id, token }));
      showAppToast({ message: reply.msg });
    } catch (error) {
      if (wasRefused(error)) mayHavePaid = false;
      throw error;
    }
    if (lock === 'post') viewer.tell('changed', { id, fields: { is_buy: 1 } });
    await lookAgain();
  }

  return {
    get: state.get,
    subscribe: state.subscribe,

    press: async (lock: LockType) => {
      if (lock && !state.get().asking) await alone(() => ask(lock));
    },

    confirm: async () => {
      const { asking } = state.get();
      if (asking) await alone(() => pay(asking));
    },

    closeDialogs: () => update({ asking: '', isBalanceLow: false }),
  };
}
