import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { errorText } from '@/core/errors';
import { type Load, lastFailure, runningStep } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { AppList } from '@/ui/list/list';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MallButton } from '../kit/button';
import { MallFooter, MallHeaderButton, MallPage } from '../kit/page';
import { MallEmpty, MallLoading } from '../kit/states';
import { MALL_COLORS, MALL_COLUMN, Mall, look } from '../kit/tokens';
import { pickMallCheckoutLines } from '../rules';
import { type Cart, isAllTicked } from './cart';
import { CartLine } from './cart-line';
import { type CartActions, useCart } from './use-cart';

export function MallCartScreen() {
  const { load, busyId, actions } = useCart();
  const standIn = standInFor(load, actions.loadCart);
  return (
    <MallPage
      title="购物车"
      rightElement={
        <MallHeaderButton icon="receipt-outline" label="订单中心" onPress={() => openRoute('/mall/orders')} />
      }
    >
      <View style={styles.content}>
        {/* The list is only covered, and so keeps its place through every reload. */}
        <View aria-hidden={!!standIn} style={styles.content}>
          {load.is === 'ready' && <Lines cart={load.data} busyId={busyId} actions={actions} />}
        </View>
        {standIn && <View style={[StyleSheet.absoluteFill, styles.cover]}>{standIn}</View>}
      </View>
    </MallPage>
  );
}

function standInFor(load: Load<Cart>, retry: () => void) {
  if (runningStep(load)) return <MallLoading text="正在加载购物车" />;
  const failure = lastFailure(load);
  if (failure) {
    return (
      <MallEmpty
        icon="cloud-offline-outline"
        title={errorText(failure.error, '购物车加载失败，请重试')}
        description="检查网络后重新进入购物车"
        actionTitle="重试"
        onAction={retry}
      />
    );
  }
  if (load.is === 'ready' && load.data.lines.length > 0) return null;
  return (
    <MallEmpty
      icon="cart-outline"
      title="购物车还是空的"
      description="挑几件喜欢的商品，结算时会核对配送范围和订单金额"
      actionTitle="去商城逛逛"
      onAction={() => openRoute('/mall')}
    />
  );
}

function Lines({ cart, busyId, actions }: { cart: Cart; busyId: string | null; actions: CartActions }) {
  const { lines, selection } = cart;
  const keys = useMemo(() => keysOf(lines, (line) => line.cart_id), [lines]);
  const chosenIds = pickMallCheckoutLines(lines, selection).map((line) => line.cart_id);
  const goCheckout = () => openRoute({ pathname: '/mall/checkout', params: { cart_ids: chosenIds.join(',') } });

  return (
    <>
      <View style={styles.list}>
        <AppList
          data={lines}
          keyExtractor={(_, index) => keys[index]!}
          renderItem={({ item }) => (
            <CartLine line={item} isTicked={selection.includes(item.cart_id)} busyId={busyId} actions={actions} />
          )}
          header={
            <View style={styles.header}>
              <Mall.Heading text="平台自营商品" />
              <Text style={look.small}>库存和价格以结算时的服务端报价为准</Text>
            </View>
          }
        />
      </View>
      <MallFooter>
        <Mall.CheckBox text="全选" isOn={isAllTicked(cart)} onPress={actions.toggleAll} />
        <View style={styles.summary}>
          <Text style={look.strong}>已选 {chosenIds.length} 件</Text>
          <Text style={[look.small, styles.hint]}>平台包邮，配送地区需符合范围</Text>
        </View>
        <MallButton title="去结算" disabled={chosenIds.length === 0} onPress={goCheckout} />
      </MallFooter>
    </>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1 },
  cover: { backgroundColor: MALL_COLORS.background },
  list: { ...MALL_COLUMN, flex: 1 },
  header: { gap: 2, paddingTop: 16, paddingBottom: 12 },
  summary: { flex: 1, alignItems: 'flex-end' },
  hint: { ...TEXT.caption, textAlign: 'right' },
});
