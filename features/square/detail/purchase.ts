import { beginAccountWork } from '@/core/account/work';
import type { Deeds } from '@/core/deeds';
import { Refusal } from '@/core/errors';
import { createStore, updaterOf } from '@/core/store';
import { tellFailure } from '@/shell/access/failures';
import { showAppToast } from '@/ui/overlay/toast';
import { toastEnd } from '@/ui/page/use-deeds';

import { buySquareCate, buySquareGoods } from '../api';
import { postRoute } from '../open';
import { PostDeleted, askPost, tellPost } from '../post';
import type { SquareGoods } from '../records';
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
/** Each is named by its post. */
export type Payments = Deeds;

const priceOf = (post: SquareGoods, lock: LockType) => (lock === 'circle' ? post.quan_price : post.price);

/** Paying for a locked post, or for the circle that it lies in. */
export function createPurchase(
  id: string,
  { current, reload }: Pick<HeldPost, 'current' | 'reload'>,
  payments: Payments,
  isOnShow: () => boolean,
) {
  const state = createStore<PurchaseState>({ checking: '', asking: '', isBalanceLow: false });
  const update = updaterOf(state);

  async function look() {
    const post = await askPost(id);
    tellPost(id, post);
    return post;
  }

  /** Of this post: by the end of a payment another one may be on show. */
  async function isPaid(lock: LockType) {
    try {
      return getSquareDetailLockType(await look()) !== lock;
    } catch (error) {
      // Asking for ever would keep everything else from being paid for.
      if (error instanceof PostDeleted) return false;
      throw error;
    }
  }

  /** It may have been paid for on another screen or device, or cost something else by now. */
  async function press(lock: LockType) {
    const { checking, asking } = state.get();
    if (!lock || checking || asking || payments.get().running) return;
    update({ checking: lock });
    const post = await reload();
    update({ checking: '' });
    // Whoever has left may pay elsewhere, and would come back to an old question.
    if (!post || getSquareDetailLockType(post) !== lock || !isOnShow()) return;
    if (lock === 'circle' && !post.cate_id) return showAppToast({ type: 'error', message: '圈子信息无效' });
    update({ asking: lock });
  }

  async function confirm() {
    const { asking: lock } = state.get();
    const offered = current();
    update({ asking: '' });
    if (!offered || !lock) return;

    const end = await payments.run(id, {
      prepare: async () => {
        const work = await beginAccountWork();
        const post = await look();
        // The question may have stood open for long.
        if (getSquareDetailLockType(post) !== lock) throw new Refusal('已经购买过了，本次没有付款');
        if (priceOf(post, lock) !== priceOf(offered, lock)) {
          await reload();
          throw new Refusal('价格已更新，请核对后再购买');
        }
        return work;
      },
      send: async ({ token }) => {
        const buy = lock === 'circle' ? buySquareCate({ id: offered.cate_id, token }) : buySquareGoods({ id, token });
        const reply = await buy;
        await reload();
        return reply;
      },
      isDone: () => isPaid(lock),
      // It begins with a look at what has been paid: a doubt about another post need not hold it up.
      isHarmless: true,
      done: (reply) => reply?.msg ?? '购买成功',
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
