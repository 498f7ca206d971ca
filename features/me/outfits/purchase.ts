import type { Deed } from '@/core/deeds';
import { Refusal } from '@/core/errors';

import type { OutfitItem } from '../records';

type Means = {
  readBalance: () => Promise<number>;
  /** What the shop offers under that id by now. */
  findWare: (item: OutfitItem) => Promise<OutfitItem | undefined>;
  send: (item: OutfitItem) => Promise<unknown>;
  showPrice: (item: OutfitItem) => void;
};

/** Buys an outfit for the price on show. Where the answer is lost, the balance tells. */
export function createPurchase() {
  /** Outlives the press, so that the next one knows what the last has cost. */
  let paying: { id: OutfitItem['id']; balance: number } | null = null;

  return (item: OutfitItem, { readBalance, findWare, send, showPrice }: Means): Deed<unknown> => ({
    prepare: async () => {
      // What the last purchase has cost proves nothing of this one.
      paying = null;
      const [balance, ware] = await Promise.all([readBalance(), findWare(item)]);
      if (ware && ware.money !== item.money) {
        showPrice(ware);
        throw new Refusal('价格已更新，请核对后再购买');
      }
      paying = { id: item.id, balance };
    },
    send: () => send(item),
    isDone: async () => {
      if (paying?.id !== item.id) return false;
      const spent = paying.balance - (await readBalance());
      // Where something else has moved the balance too, it tells nothing.
      return spent === item.money || (spent === 0 ? false : undefined);
    },
    done: () => '购买成功',
    failed: '操作失败',
  });
}
