import { useFocusEffect } from 'expo-router';
import { useMemo } from 'react';

import { errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { useAction } from '@/core/use-action';
import { showSystemAlert } from '@/ui/overlay/system-alert';

import { getMallCart, removeMallCartItem, updateMallCartItem } from '../api';
import { type Cart, keepSelection, toggleAll, toggleItem, untick, withAllTicked } from './cart';

export type CartActions = ReturnType<typeof useCart>['actions'];

/** The cart lives on the service: no line is changed here, it is read again after every change and on focus. */
export function useCart() {
  const [load, loader] = useLoader<Cart>();
  const [busyId, run] = useAction();

  const actions = useMemo(() => {
    const loadCart = () => loader.load('refresh', () => getMallCart().then(withAllTicked), { join: keepSelection });

    const change = (id: string, failed: string, send: () => Promise<unknown>) =>
      void run(id, async (isHere) => {
        try {
          await send();
          if (isHere()) await loadCart();
        } catch (error) {
          showSystemAlert(failed, errorText(error, '请稍后重试'));
        }
      });

    const removeItem = (id: string) =>
      change(id, '商品未移除', async () => {
        await removeMallCartItem(id);
        loader.change((cart) => untick(cart, id));
      });

    return {
      loadCart: () => void loadCart(),
      toggleItem: (id: string) => loader.change((cart) => toggleItem(cart, id)),
      toggleAll: () => loader.change(toggleAll),
      changeQuantity: (id: string, quantity: number) =>
        change(id, '数量未更新', () => updateMallCartItem(id, quantity)),
      confirmRemove: (id: string) =>
        showSystemAlert('移除商品', '确定从购物车中移除这件商品吗？', [
          { text: '取消', style: 'cancel' },
          { text: '移除', style: 'destructive', onPress: () => removeItem(id) },
        ]),
    };
  }, [loader, run]);

  useFocusEffect(actions.loadCart);

  return { load, busyId, actions };
}
