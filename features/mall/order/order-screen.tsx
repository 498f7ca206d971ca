import Ionicons from '@expo/vector-icons/Ionicons';
import { router, useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { failureText, runningStep } from '@/core/loading/loader';
import { getParamText } from '@/core/route-param';
import { useStore } from '@/core/store';
import { createDeedsOf } from '@/ui/page/deeds-of';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { MallButton } from '../kit/button';
import { MallFooter, MallHeaderButton, MallPage } from '../kit/page';
import { MallEmpty, MallLoading, MallRetryRow } from '../kit/states';
import { MALL_COLORS, MALL_COLUMN, look } from '../kit/tokens';
import type { MallOrder } from '../records';
import { MALL_ORDER_STATUS, canApplyMallReturn, canCancelMallOrder, canConfirmMallOrder } from '../rules';
import { AfterSale } from './after-sale-card';
import { GoodsCard, InformationCard, ReceiverCard, StatusCard } from './order-cards';
import { type OrderDeed, type OrderPage, createOrderPage, isPayable } from './order-page';
import { outside } from './outside';
import { LogisticsSummary } from './parcel-summaries';
import { isShipped, shownOf } from './parcels';
import { ReturnModal } from './return-modal';
import { createReturnRequest } from './return-request';

const TITLE = '订单详情';

export function MallOrderDetailScreen() {
  const orderNo = getParamText(useLocalSearchParams().orderNo);
  return <Order key={orderNo} orderNo={orderNo} />;
}

const deedsOf = createDeedsOf<OrderDeed>('mall_order');

function Order({ orderNo }: { orderNo: string }) {
  const [page] = useState(() => createOrderPage(orderNo, outside, deedsOf(orderNo)));
  const [request] = useState(() => createReturnRequest(page, outside));
  const load = useStore(page.loader);
  const notice = useStore(page.notice);
  const { end } = useStore(page.deeds);
  const order = shownOf(load);
  const step = runningStep(load);
  const isLoading = !!step && step !== 'quiet';
  const error = failureText(load, '订单详情加载失败，请重试');
  /** Of a payment that the app did not see through, an order that is paid by now tells enough. */
  const word = notice || (end?.is === 'unknown' && isPayable(order) ? end.text : '');
  const { bottom } = useSafeAreaInsets();
  useFocusEffect(page.focus);

  if (!order) {
    return (
      <MallPage title={TITLE}>
        {isLoading ? <MallLoading text="正在读取订单状态" /> : <NoOrder error={error} onRetry={page.refresh} />}
      </MallPage>
    );
  }

  return (
    <KeyboardAvoidingView behavior="padding" style={look.fill}>
      <MallPage
        title={TITLE}
        rightElement={<MallHeaderButton icon="refresh" label="刷新订单状态" busy={isLoading} onPress={page.refresh} />}
      >
        <ResponsiveScreen
          keyboardShouldPersistTaps="handled"
          contentStyle={[styles.content, { paddingBottom: bottom + 24 }]}
        >
          <View style={[MALL_COLUMN, styles.column]}>
            <StatusCard parcels={page.parcels} order={order} />
            {!!error && (
              <MallRetryRow text={`${error}；当前显示上次读取的订单`} busy={isLoading} onRetry={page.refresh} />
            )}
            {isShipped(order) && <LogisticsSummary parcels={page.parcels} order={order} />}
            {!!word && <NoticeBar notice={word} onPress={page.refresh} />}
            {order.after_sale && <AfterSale page={page} afterSale={order.after_sale} />}
            <GoodsCard order={order} />
            <ReceiverCard order={order} />
            <InformationCard order={order} />
          </View>
        </ResponsiveScreen>
        <Actions page={page} order={order} onReturn={request.open} />
        <ReturnModal page={page} request={request} />
      </MallPage>
    </KeyboardAvoidingView>
  );
}

function NoOrder({ error, onRetry }: { error: string; onRetry: () => void }) {
  return error ? (
    <MallEmpty
      icon="cloud-offline-outline"
      title={error}
      description="订单不存在或暂时无法读取"
      actionTitle="重试"
      onAction={onRetry}
    />
  ) : (
    <MallEmpty
      icon="receipt-outline"
      title="订单暂不可查看"
      actionTitle="返回订单中心"
      onAction={() => router.replace('/mall/orders')}
    />
  );
}

function NoticeBar({ notice, onPress }: { notice: string; onPress: () => void }) {
  return (
    <Press aria-live="polite" style={[look.row, styles.notice]} onPress={onPress}>
      <Ionicons name="information-circle-outline" size={18} color={MALL_COLORS.primary} />
      <Text style={[look.note, styles.noticeText]}>{notice} · 点击刷新</Text>
    </Press>
  );
}

function Actions({ page, order, onReturn }: { page: OrderPage; order: MallOrder; onReturn: () => void }) {
  const busy = useStore(page.deeds).running;
  const may = {
    cancel: canCancelMallOrder(order),
    return: canApplyMallReturn(order),
    confirm: canConfirmMallOrder(order),
    pay: isPayable(order),
  };
  if (!Object.values(may).includes(true)) return null;

  const disabled = busy !== null;
  const cancelTitle = order.status === MALL_ORDER_STATUS.PENDING_SHIPMENT ? '申请退款' : '取消订单';
  return (
    <MallFooter style={styles.actions}>
      {may.cancel && (
        <MallButton
          variant="secondary"
          title={cancelTitle}
          busy={busy === 'cancelling' && '处理中…'}
          disabled={disabled}
          onPress={page.requestCancelOrder}
        />
      )}
      {may.return && <MallButton variant="secondary" title="退货退款" disabled={disabled} onPress={onReturn} />}
      {may.confirm && (
        <MallButton
          title="确认收货"
          busy={busy === 'receiving' && '确认中…'}
          disabled={disabled}
          onPress={page.requestConfirmReceived}
        />
      )}
      {may.pay && (
        <MallButton
          icon="wechat"
          title="微信支付"
          busy={busy === 'paying' && '正在支付…'}
          disabled={disabled}
          onPress={page.payOrder}
        />
      )}
    </MallFooter>
  );
}

const styles = StyleSheet.create({
  column: { gap: 12 },
  content: { paddingHorizontal: 0 },
  notice: { padding: 12, borderRadius: 12, backgroundColor: MALL_COLORS.primarySoft },
  noticeText: { flex: 1, color: MALL_COLORS.primary },
  actions: { flexWrap: 'wrap', justifyContent: 'flex-end' },
});
