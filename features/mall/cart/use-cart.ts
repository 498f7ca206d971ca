import { useFocusEffect } from 'expo-router';
import { useCallback, useMemo } from 'react';

import { type Deed, failureTitle } from '@/core/deeds';
import { useLoader } from '@/core/loading/use-loader';
import { showSystemAlert } from '@/ui/overlay/system-alert';
import { useDeeds } from '@/ui/page/use-deeds';

import { getMallCart, removeMallCartItem, updateMallCartItem } from '../api';
import type { MallCartItem } from '../records';
import { type Cart, keepSelection, toggleAll, toggleItem, untick, withAllTicked } from './cart';

export type CartActions = ReturnType<typeof useCart>['actions'];

/** The cart lives on the service: no line is changed here, it is read again after every change and on focus. */
export function useCart() {
  const [load, loader] = useLoader<Cart>();
  const loadCart = useCallback(
    () => loader.load('refresh', () => getMallCart().then(withAllTicked), { join: keepSelection }),
    [loader],
  );
  const [busyId, run] = useDeeds({ get: loader.get, readAgain: loadCart });

  const actions = useMemo(() => {
    const lineNow = (id: string): MallCartItem | undefined => {
      const now = loader.get();
      return now.is === 'ready' ? now.data.lines.find((line) => line.cart_id === id) : undefined;
    };

    type Change = Pick<Deed<unknown>, 'send' | 'isDone' | 'repeats'> & { title: string };
    async function change(id: string, { title, ...deed }: Change) {
      const end = await run(id, { ...deed, failed: '请稍后重试' });
      if (end?.isSeen && end.is !== 'done') showSystemAlert(failureTitle(end, title), end.text);
    }

    async function remove(id: string) {
      await removeMallCartItem(id);
      loader.change((cart) => untick(cart, id));
    }

    return {
      loadCart: () => void loadCart(),
      toggleItem: (id: string) => loader.change((cart) => toggleItem(cart, id)),
      toggleAll: () => loader.change(toggleAll),
      changeQuantity: (id: string, quantity: number) =>
        change(id, {
          title: '数量未更新',
          send: () => updateMallCartItem(id, quantity),
          isDone: () => lineNow(id)?.quantity === quantity,
          repeats: true,
        }),
      confirmRemove: (id: string) =>
        showSystemAlert('移除商品', '确定从购物车中移除这件商品吗？', [
          { text: '取消', style: 'cancel' },
          {
            text: '移除',
            style: 'destructive',
            onPress: () => change(id, { title: '商品未移除', send: () => remove(id), isDone: () => !lineNow(id) }),
          },
        ]),
    };
  }, [loader, loadCart, run]);

  useFocusEffect(actions.loadCart);

  return { load, busyId, actions };
}
