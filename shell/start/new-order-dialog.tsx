import { useGlobalSearchParams, usePathname, useRouter } from 'expo-router';

import { onAccountChange } from '@/core/account/account-change';
import { createStore, useStore } from '@/core/store';
import { AppDialog } from '@/ui/overlay/dialog';

/** Set when the socket tells a companion of an order. */
export const newOrderNotice = createStore(false);
onAccountChange(() => newOrderNotice.set(false));

const LIST = { pathname: '/home/my-order', params: { type: '2' } } as const;

export function NewOrderDialog() {
  const router = useRouter();
  const path = usePathname();
  const { type } = useGlobalSearchParams();
  const hide = () => newOrderNotice.set(false);

  function open() {
    // The dialog still takes taps while it fades.
    if (!newOrderNotice.get()) return;
    hide();
    // The list that the last notice opened may still be on show, without this order: a new one takes its place.
    if (path === LIST.pathname && type === LIST.params.type) router.replace(LIST);
    else router.push(LIST);
  }

  return (
    <AppDialog
      visible={useStore(newOrderNotice)}
      icon="clipboard-text-outline"
      iconBackgroundColor="#6A7BFF"
      title="提示"
      message="你有一个新的订单"
      actions={[
        { label: '稍后查看', onPress: hide },
        { label: '去查看', variant: 'primary', onPress: open },
      ]}
      onRequestClose={hide}
    />
  );
}
