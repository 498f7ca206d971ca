import { router, useFocusEffect } from 'expo-router';
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { errorText } from '@/core/errors';
import { lastFailure, runningStep } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { TabStrip } from '@/ui/controls/tab-row';
import { AppList } from '@/ui/list/list';
import { LoadMore } from '@/ui/list/load-more';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { getMallOrders } from '../api';
import { forgetUnheardOrder } from '../checkout/unheard-order';
import { MallHeaderButton, MallPage } from '../kit/page';
import { MallEmpty, MallLoading, MallRetryRow } from '../kit/states';
import { MALL_COLORS, MALL_COLUMN, Mall, look } from '../kit/tokens';
import type { MallOrder, MallPageOf } from '../records';
import { MALL_ORDER_STATUS } from '../rules';
import { OrderCard } from './order-card';

type Orders = MallPageOf<MallOrder>;

const ALL = 0;

const MALL_ORDER_FILTERS = [
  { key: ALL, label: '全部' },
  { key: MALL_ORDER_STATUS.PENDING_PAYMENT, label: '待付款' },
  { key: MALL_ORDER_STATUS.PENDING_SHIPMENT, label: '待发货' },
  { key: MALL_ORDER_STATUS.SHIPPED, label: '待收货' },
  { key: MALL_ORDER_STATUS.RECEIVED, label: '已完成' },
  { key: MALL_ORDER_STATUS.AFTER_SALE, label: '售后中' },
  { key: MALL_ORDER_STATUS.REFUNDING, label: '退款中' },
  { key: MALL_ORDER_STATUS.REFUNDED, label: '已退款' },
  { key: MALL_ORDER_STATUS.CLOSED, label: '已关闭' },
];

const appendOrders = (next: Orders, held: Orders): Orders => ({ ...next, items: [...held.items, ...next.items] });

const renderOrder = ({ item }: { item: MallOrder }) => <OrderCard order={item} />;

export function MallOrdersScreen() {
  const [status, setStatus] = useState(ALL);
  return (
    <MallPage
      title="我的订单"
      rightElement={<MallHeaderButton icon="cart-outline" label="购物车" onPress={() => openRoute('/mall/cart')} />}
    >
      <View style={styles.rail}>
        <TabStrip tabs={MALL_ORDER_FILTERS} selected={status} look={tabs} style={styles.strip} onSelect={setStatus} />
      </View>
      {/* A list of its own for each tab, so that no row or late reply of one shows under another. */}
      <OrderList key={status} status={status} />
    </MallPage>
  );
}

function OrderList({ status }: { status: number }) {
  const { bottom } = useSafeAreaInsets();
  const [load, loader] = useLoader<Orders>();
  const loadOrders = useCallback(() => {
    void loader
      .load('first', () => getMallOrders({ status }))
      .then((isRead) => {
        if (isRead) void forgetUnheardOrder();
      });
  }, [loader, status]);
  useFocusEffect(loadOrders);

  const orders = load.is === 'ready' ? load.data : null;
  const keys = useMemo(() => keysOf(orders?.items ?? [], (order) => order.order_no), [orders]);
  const failure = lastFailure(load);
  const error = failure?.step === 'first' ? errorText(failure.error, '订单加载失败，请重试') : '';

  if (runningStep(load) === 'first') return <MallLoading text="正在加载订单" />;
  if (!orders?.items.length) {
    return error ? (
      <MallEmpty
        icon="cloud-offline-outline"
        title={error}
        description="网络恢复后可重新读取订单"
        actionTitle="重试"
        onAction={loadOrders}
      />
    ) : (
      <MallEmpty
        icon="receipt-outline"
        title="还没有相关订单"
        description="平台自营商品下单后会显示在这里"
        actionTitle="去商城逛逛"
        onAction={() => router.replace('/mall')}
      />
    );
  }

  const loadMore = () => void loader.more(() => getMallOrders({ status, page: orders.page + 1 }), appendOrders);
  return (
    <AppList
      data={orders.items}
      keyExtractor={(_, index) => keys[index]!}
      renderItem={renderOrder}
      header={
        error ? (
          <View style={styles.failure}>
            <MallRetryRow text={error} onRetry={loadOrders} />
          </View>
        ) : undefined
      }
      footer={
        <View style={[styles.end, { paddingBottom: bottom + 24 }]}>
          {orders.items.length < orders.total ? (
            <LoadMore load={load} kit={Mall} label="加载更多订单" failed="更多订单加载失败" onMore={loadMore} />
          ) : (
            <Text style={[look.note, styles.all]}>已显示全部订单</Text>
          )}
        </View>
      }
    />
  );
}

const tabs = StyleSheet.create({
  row: { paddingHorizontal: 6 },
  tab: { alignItems: 'center', gap: 9, paddingTop: 10, paddingHorizontal: 14 },
  label: { ...TEXT.body, color: MALL_COLORS.muted },
  selectedLabel: { color: MALL_COLORS.primary, fontWeight: '700' },
  mark: { width: 22, height: 3, borderRadius: 2 },
  selectedMark: { backgroundColor: MALL_COLORS.primary },
});

const styles = StyleSheet.create({
  rail: { borderBottomWidth: 1, borderBottomColor: MALL_COLORS.line, backgroundColor: MALL_COLORS.surface },
  strip: { ...MALL_COLUMN, paddingHorizontal: 0 },
  failure: { ...MALL_COLUMN, paddingTop: 12 },
  end: { ...MALL_COLUMN, paddingTop: 16 },
  all: { textAlign: 'center' },
});
