import { Stack, useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { getParamText } from '@/core/route-param';
import { TabRow } from '@/ui/controls/tab-row';
import { Dark } from '@/ui/kits';
import { DarkPage } from '@/ui/page/dark-page';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';

import { useActionDialog } from '../kit/action-dialog';
import { RowList } from '../kit/row-list';
import { Waiting } from '../kit/waiting';
import { OrderCard } from './order-card';
import { ORDER_CHANGES, isCarriedOut } from './order-changes';
import { GameOrderSide, GameOrderStatus, type OrderChange, type OrderControl } from './order-controls';
import type { GameOrder } from './records';
import { NO_ORDERS, useMyOrders } from './use-my-orders';

const TABS = [
  { key: GameOrderStatus.waiting, label: '未接单' },
  { key: GameOrderStatus.served, label: '进行中' },
  { key: GameOrderStatus.completed, label: '已完成' },
  { key: GameOrderStatus.refunded, label: '已退款' },
];

/** `type` is the side of the orders. */
type MyOrderRouteParams = { type?: string };

export function MyOrderScreen() {
  const side = Number(getParamText(useLocalSearchParams<MyOrderRouteParams>().type) || GameOrderSide.buyer);
  const [status, setStatus] = useState<number>(GameOrderStatus.waiting);
  const { load, reload, refresh, onShow } = useMyOrders(side, status);
  const { ask, dialog } = useActionDialog(onShow);

  function askToChange(change: OrderChange, { id }: GameOrder) {
    const { send, done, ...question } = ORDER_CHANGES[change];
    ask({
      ...question,
      confirmLabel: '确定',
      failed: '处理失败',
      outcome: { title: '订单处理', message: done },
      send: () => send(id),
      isDone: () => isCarriedOut(change, String(id), side),
      // The next order takes this one's place, and looks like it.
      doubt: `订单${id}可能已经处理，请核对后再操作`,
      take:
        change === 'serviceComplete' && status !== GameOrderStatus.completed
          ? () => setStatus(GameOrderStatus.completed)
          : undefined,
    });
  }

  function press(control: OrderControl, order: GameOrder) {
    const { id, sell_id, game_id } = order;
    if (control === 'orderAgain') {
      if (sell_id) openRoute({ pathname: '/home/user-profile', params: { id: sell_id, gameId: game_id } });
    } else if (control === 'review') {
      if (id) openRoute({ pathname: '/home/order-review', params: { id: String(id) } });
    } else {
      askToChange(control, order);
    }
  }

  const { orders, ...shared } = load.is === 'ready' ? load.data : NO_ORDERS;
  return (
    <DarkPage>
      <Stack.Screen options={{ title: side === GameOrderSide.seller ? '我的服务单' : '我的订单' }} />
      <RowList
        load={load}
        rows={orders}
        drawRow={(order) => <OrderCard order={order} side={side} {...shared} onPress={press} />}
        header={
          <View style={styles.tabs}>
            <TabRow<number> tabs={TABS} selected={status} look={Dark.tabs.pill} onSelect={setStatus} />
          </View>
        }
        empty={
          load.is === 'ready' ? (
            <PageState kit={Dark} is="empty" icon="receipt-outline" text="没有订单" hint="当前状态暂无订单" />
          ) : (
            <Waiting load={load} loading="正在加载" failed="订单加载失败" onRetry={reload} />
          )
        }
        onRefresh={refresh}
      />
      {dialog}
    </DarkPage>
  );
}

const styles = StyleSheet.create({
  tabs: { paddingBottom: 12 },
});
