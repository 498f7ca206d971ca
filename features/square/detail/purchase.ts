import { beginAccountWork } from '@/core/account/work';
import type { Deeds } from '@/core/deeds';
import { createStore, updaterOf } from '@/core/store';
import { tellFailure } from '@/shell/access/failures';
import { showAppToast } from '@/ui/overlay/toast';
import { toastEnd } from '@/ui/page/use-deeds';

import { buySquareCate, buySquareGoods } from '../api';
import { postRoute } from '../open';
import { type LockType, getSquareDetailLockType } from '../rules';
import type { HeldPost } from './use-post';

const LOW_BALANCE = '余额不足';
const FAILED = '购买失败';

type PurchaseState = {
  /** The lock that is looked at once more before its price is asked for. */
  checking: LockType;
  /** The lock whose price waits for a yes. */
  asking: LockType;
  isBalanceLow: boolean;
};

export type Purchase = ReturnType<typeof createPurchase>;
export type Payments = Deeds<LockType>;

/** Paying for a locked post, or for the circle that it lies in. */
export function createPurchase(
  id: string,
  { current, reload }: Pick<HeldPost, 'current' | 'reload'>,
  payments: Payments,
  isOnShow: () => boolean,
) {
  const state = createStore<PurchaseState>({ checking: '', asking: '', isBalanceLow: false });
  const update = updaterOf(state);

  const hasLock = (lock: LockType) => {
    const post = current();
    return post !== null && getSquareDetailLockType(post) === lock;
  };

  /** It may have been paid for on another screen or device, or cost something else by now. */
  async function press(lock: LockType) {
    const { checking, asking } = state.get();
    if (!lock || checking || asking || payments.get().running) return;
    update({ checking: lock });
    const post = await reload();
    update({ checking: '' });
    // Whoever has left may pay elsewhere, and would come back to an old question.
    if (!post || !hasLock(lock) || !isOnShow()) return;
    if (lock === 'circle' && !post.cate_id) return showAppToast({ type: 'error', message: '圈子信息无效' });
    update({ asking: lock });
  }

  async function confirm() {
    const { asking: lock } = state.get();
    const post = current();
    update({ asking: '' });
    if (!post || !lock || !hasLock(lock)) return;

    const end = await payments.run(lock, {
      prepare: () => beginAccountWork(),
      send: ({ token }) =>
        lock === 'circle' ? buySquareCate({ id: post.cate_id, token }) : buySquareGoods({ id, token }),
      isDone: () => !hasLock(lock),
      done: (reply) => reply?.msg ?? '',
      failed: FAILED,
    });
    if (!end?.isSeen) return;
    if (end.is === 'done') return toastEnd(end);
    if (end.text !== LOW_BALANCE) return tellFailure(end.error, FAILED, postRoute(id));
    showAppToast({ type: 'warning', message: LOW_BALANCE });
    update({ isBalanceLow: true });
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    press,
    confirm,
    closeDialogs: () => update({ asking: '', isBalanceLow: false }),
  };
}
