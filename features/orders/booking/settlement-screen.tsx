import { useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { accountSessionGuard } from '@/core/account/guard';
import { getParamText } from '@/core/route-param';
import { useStore } from '@/core/store';
import { submitNetbarOrder } from '@/features/home-netbar/api';
import { Dark } from '@/ui/kits';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { AppDialog } from '@/ui/overlay/dialog';
import { DarkPage } from '@/ui/page/dark-page';
import { createDeedsOf } from '@/ui/page/deeds-of';
import { openRoute } from '@/ui/page/open-route';
import { APP_PAGE_HEADER_HEIGHT } from '@/ui/page/page-header';
import { PAGE_WIDE_BREAKPOINT } from '@/ui/page/page-metrics';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { useDeeds } from '@/ui/page/use-deeds';
import { Text } from '@/ui/text';

import { type GameOrderSubmission, submitGameOrder } from '../api';
import { Waiting } from '../kit/waiting';
import type { OrderRouteParams, OrderTarget } from '../order-gate';
import { texts } from '../texts';
import { BalanceCard, Banner, DetailsCard, MethodCard, SummaryCard } from './order-cards';
import { OrderFormCard } from './order-form';
import { Card, Diamond } from './pieces';
import { askService } from './service-info';
import { type OrderForm, createSettlement, draftOrder, formatPrice, totalOf } from './settlement';

/**
 * One for each companion: whoever leaves during a payment and comes back, also for another game, finds it running and
 * can't begin a second one. Somebody else's settlement would tell its end as if they had been booked.
 */
const paymentsTo = createDeedsOf<'pay'>('order');

const openMyOrders = () => openRoute({ pathname: '/home/my-order', params: { type: 1 } });

export function HomeSettlementScreen() {
  const params = useLocalSearchParams<OrderRouteParams>();
  const target = {
    id: getParamText(params.id),
    gameId: getParamText(params.gameId),
    netbarId: getParamText(params.netbar_id),
  };
  return <Settlement key={Object.values(target).join('/')} {...target} />;
}

function Settlement({ id, gameId, netbarId }: OrderTarget) {
  const insets = useSafeAreaInsets();
  const isWide = useWindowDimensions().width >= PAGE_WIDE_BREAKPOINT;
  const [payments] = useState(() => paymentsTo(id));
  const [settlement] = useState(() =>
    createSettlement(gameId, {
      askService,
      payments,
      submit: (order) => (netbarId ? submitNetbarOrder({ ...order, netbar_id: netbarId }) : submitGameOrder(order)),
      account: accountSessionGuard,
    }),
  );
  const load = useStore(settlement.loader);
  const missing = useStore(settlement.missing);
  const [paying] = useDeeds({ get: settlement.loader.get, readAgain: settlement.refresh }, payments);
  const isPaying = paying !== null;
  const { end } = useStore(payments);
  const [isAskingToRepeat, setIsAskingToRepeat] = useState(false);
  const [form, setForm] = useState<OrderForm>({ choice: null, count: 1, time: '', address: '', remark: '' });

  useFocusEffect(useCallback(() => void settlement.reload(), [settlement]));
  useEffect(() => settlement.loader.stop, [settlement]);

  const service = load.is === 'ready' ? load.data : null;
  const order = service && draftOrder(service, form);
  const isOfAnotherGame = end?.is === 'done' && !!service && end.result !== service.id;
  const failure = missing || (end && end.is !== 'done' ? end.text : '');

  function pay() {
    setIsAskingToRepeat(false);
    if (order) void settlement.pay(order);
  }

  function showOrder() {
    payments.forget();
    openMyOrders();
  }

  function lookForOrder() {
    settlement.lookUp();
    openMyOrders();
  }

  return (
    <DarkPage>
      <KeyboardAvoidingView
        behavior="padding"
        keyboardVerticalOffset={insets.top + APP_PAGE_HEADER_HEIGHT}
        style={styles.page}
      >
        <ResponsiveScreen keyboardShouldPersistTaps="handled">
          <View style={[styles.column, isWide && styles.narrowed, { paddingBottom: insets.bottom }]}>
            {service ? (
              <>
                <Banner />
                <SummaryCard service={service} order={order} />
                {!!service.my_money && <BalanceCard balance={service.my_money} />}
                <MethodCard balance={service.my_money} />
                <OrderFormCard
                  service={service}
                  form={form}
                  isPaying={isPaying}
                  onChange={(change) => setForm((held) => ({ ...held, ...change }))}
                />
                <DetailsCard
                  service={service}
                  order={order}
                  form={form}
                  isPaying={isPaying}
                  onChoose={settlement.chooseService}
                />
              </>
            ) : (
              <Card>
                <Waiting load={load} loading="正在加载" failed="结算页加载失败" onRetry={settlement.reload} />
              </Card>
            )}
            {!!failure && (
              <View style={styles.row}>
                <View style={styles.failure}>
                  <Dark.ErrorLine text={failure === '余额不足' ? '余额不足，请先充值' : failure} />
                </View>
                {end?.is === 'unknown' && <Dark.Button look="soft" isSmall label="查看订单" onPress={lookForOrder} />}
              </View>
            )}
            {order && (
              <PayPanel
                order={order}
                isPaying={isPaying}
                onPay={end?.is === 'unknown' ? () => setIsAskingToRepeat(true) : pay}
              />
            )}
          </View>
        </ResponsiveScreen>
      </KeyboardAvoidingView>
      <AppConfirmDialog
        visible={isAskingToRepeat}
        icon="alert-circle-outline"
        title="提醒"
        message="上次支付没有收到结果，订单可能已经提交。仍要再次支付吗？"
        confirmLabel="再次支付"
        onCancel={() => setIsAskingToRepeat(false)}
        onConfirm={pay}
      />
      <AppDialog
        showCloseButton
        visible={end?.is === 'done'}
        title="支付成功"
        message={isOfAnotherGame ? '上一笔订单支付成功' : '订单支付成功'}
        icon={<Diamond size={40} />}
        iconBackgroundColor="#2B1A6B"
        actions={[{ label: '查看订单', variant: 'primary', onPress: showOrder }]}
        onRequestClose={payments.forget}
      />
    </DarkPage>
  );
}

function PayPanel({ order, isPaying, onPay }: { order: GameOrderSubmission; isPaying: boolean; onPay: () => void }) {
  const total = formatPrice(totalOf(order));
  return (
    <Card>
      <View style={styles.row}>
        <Text style={texts.label}>实付：</Text>
        <Diamond size={18} />
        <Text style={[texts.heroTitle, texts.price]}>{total}</Text>
        <Text style={texts.label}>钻石</Text>
      </View>
      <Dark.Button label={`${total} 钻石  立即支付`} busy={isPaying && '处理中'} onPress={onPay} />
    </Card>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  column: { gap: 12 },
  narrowed: { width: '100%', maxWidth: 430, alignSelf: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  failure: { flex: 1 },
});
