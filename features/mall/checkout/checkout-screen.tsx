import { router, useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useCallback, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { createDeeds } from '@/core/deeds';
import { runningStep } from '@/core/loading/loader';
import { randomUuid } from '@/core/platform/random-uuid';
import { getParamText } from '@/core/route-param';
import { useStore } from '@/core/store';
import { FittedText } from '@/ui/fitted-text';
import { showSystemAlert } from '@/ui/overlay/system-alert';
import { openRoute } from '@/ui/page/open-route';
import { toastEnd } from '@/ui/page/use-deeds';
import { Text } from '@/ui/text';

import * as calls from '../api';
import { MallButton } from '../kit/button';
import { formatMallPrice } from '../kit/format';
import { MallFooter, MallPage } from '../kit/page';
import { MallEmpty, MallLoading } from '../kit/states';
import { MALL_COLORS, MALL_COLUMN, look } from '../kit/tokens';
import { pickMallCheckoutLines } from '../rules';
import type { AddressDeeds } from './address-book';
import { AddressCard } from './address-card';
import { AddressSheets } from './address-sheets';
import { type Checkout, createCheckout } from './checkout';
import type { MallCheckoutRouteParams } from './lines';
import { AmountsCard, ItemsCard } from './quote-cards';
import { remembered } from './unheard-order';

/** A checkout that is opened anew finds a save under way, and adds no second address. */
const addressDeeds: AddressDeeds = createDeeds(toastEnd);

export function MallCheckoutScreen() {
  const params = useLocalSearchParams<MallCheckoutRouteParams>();
  // As texts: a repeated parameter is a new list whenever the page is drawn.
  const [product_id, sku_id, quantity, cart_ids] = [
    params.product_id,
    params.sku_id,
    params.quantity,
    params.cart_ids,
  ].map(getParamText);

  const [checkout] = useState(() =>
    createCheckout({
      calls: { ...calls, createMallOrder: remembered(calls.createMallOrder) },
      addressDeeds,
      makeId: randomUuid,
      alert: showSystemAlert,
      replace: router.replace,
      open: openRoute,
    }),
  );
  useFocusEffect(
    useCallback(
      () => checkout.attend({ product_id, sku_id, quantity, cart_ids }),
      [checkout, product_id, sku_id, quantity, cart_ids],
    ),
  );

  return (
    <MallPage title="确认订单">
      <Content checkout={checkout} />
    </MallPage>
  );
}

function Content({ checkout }: { checkout: Checkout }) {
  const { page, book, attempt } = checkout;
  const load = useStore(page);
  const { quote, isQuoting, error } = useStore(checkout);
  const phase = useStore(attempt);
  const isAddressBusy = useStore(book.deeds).running !== null;

  if (load.is === 'loading' || runningStep(load) === 'refresh') return <MallLoading text="正在加载结算资料" />;
  if (load.is === 'failed') {
    return (
      <MallEmpty
        icon="cloud-offline-outline"
        title={error}
        description="地址、购物车或地区信息加载失败"
        actionTitle="重试"
        onAction={checkout.loadCheckout}
      />
    );
  }
  const { lines, keys, selected } = load.data;
  const chosenLines = pickMallCheckoutLines(lines, keys);
  if (chosenLines.length === 0) {
    return (
      <MallEmpty
        icon="cart-outline"
        title="没有可结算的商品"
        description="所选商品可能已下架、缺货或已从购物车移除"
        actionTitle="返回购物车"
        onAction={() => router.replace('/mall/cart')}
      />
    );
  }

  return (
    <>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.column}>
        <AddressCard address={selected} disabled={phase !== 'free'} onPress={book.openAddressPicker} />
        <ItemsCard lines={chosenLines} quote={quote} />
        <AmountsCard
          quote={quote}
          isQuoting={isQuoting}
          error={error}
          onRetry={selected?.region_valid ? checkout.askForQuote : undefined}
        />
        <Text style={look.small}>
          未付款订单将在 30 分钟后关闭并释放库存；每笔订单使用一个包裹发货。申请退货后，寄回运费由买家承担。
        </Text>
      </ScrollView>
      <MallFooter>
        <View style={look.fill}>
          <Text style={look.small}>应付</Text>
          <FittedText style={styles.dueAmount}>¥{formatMallPrice(quote?.pay_amount)}</FittedText>
        </View>
        <MallButton
          title="提交订单"
          busy={phase === 'sending' && '正在提交…'}
          disabled={!quote || isAddressBusy || phase === 'placed'}
          style={styles.submit}
          onPress={checkout.placeOrder}
        />
      </MallFooter>
      <AddressSheets book={book} />
    </>
  );
}

const styles = StyleSheet.create({
  column: { ...MALL_COLUMN, gap: 12, paddingTop: 12, paddingBottom: 24 },
  dueAmount: { color: MALL_COLORS.primary, fontSize: 21, lineHeight: 28, fontWeight: '800' },
  submit: { minWidth: 148 },
});
