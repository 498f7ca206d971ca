import { router, useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Refusal, errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { showSystemAlert } from '@/ui/overlay/system-alert';
import { HeaderButton } from '@/ui/page/header-button';
import { openRoute } from '@/ui/page/open-route';
import { useDeeds } from '@/ui/page/use-deeds';

import { addMallCartItem, getMallProduct } from '../api';
import { MallButton } from '../kit/button';
import { MallFooter, goBackInMall } from '../kit/page';
import { MallEmpty, MallLoading } from '../kit/states';
import { MALL_COLORS, MALL_COLUMN } from '../kit/tokens';
import type { MallProduct, MallSku } from '../records';
import { TopBar } from './pieces';
import { ProductFacts } from './product-facts';
import { ProductGallery } from './product-gallery';
import { SkuSheet, isInStock } from './sku-sheet';

async function askForProduct(id: string) {
  if (!/^[1-9]\d*$/.test(id)) throw new Refusal('商品链接无效');
  return getMallProduct(id);
}

export function MallProductScreen() {
  const { top } = useSafeAreaInsets();
  const id = getParamText(useLocalSearchParams().id);
  const [load, loader] = useLoader<MallProduct>();

  const reload = useCallback(() => void loader.load('first', () => askForProduct(id), { drop: 'now' }), [id, loader]);
  useEffect(reload, [reload]);

  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <TopBar title="商品详情" onBack={goBackInMall} />
      {load.is === 'loading' && <MallLoading text="正在加载商品详情" />}
      {load.is === 'failed' && <Failure error={load.error} onReload={reload} />}
      {load.is === 'ready' && <Offer key={id} id={id} product={load.data} />}
    </View>
  );
}

function Failure({ error, onReload }: { error: unknown; onReload: () => void }) {
  return (
    <MallEmpty
      icon="warning-outline"
      title={errorText(error, '商品详情加载失败')}
      description="您可以重试加载，或返回商城继续浏览"
    >
      <View style={styles.ways}>
        <MallButton title="重新加载" onPress={onReload} />
        <MallButton title="返回商城" variant="secondary" onPress={() => router.dismissTo('/mall')} />
      </View>
    </MallEmpty>
  );
}

/** Mounted anew by every load, so that the choice starts afresh. */
function Offer({ id, product }: { id: string; product: MallProduct }) {
  const { skus } = product;
  const [selected, setSelected] = useState<MallSku>();
  const [highlighted, setHighlighted] = useState<MallSku>();
  const [isSheetOpen, setIsSheetOpen] = useState(false);
  const [adding, run] = useDeeds<'add'>(null);
  const isSoldOut = !skus.some(isInStock);

  function openSkuSheet() {
    setHighlighted(selected ?? skus.find(isInStock) ?? skus[0]);
    setIsSheetOpen(true);
  }

  function confirmSku() {
    setSelected(highlighted);
    setIsSheetOpen(false);
  }

  async function addSelectedSkuToCart() {
    if (!selected) return openSkuSheet();
    const end = await run('add', {
      send: () => addMallCartItem({ skuId: selected.id }),
      done: () => '已加入购物车',
      failed: '请稍后重试',
      doubt: '商品可能已在购物车中，请先核对',
    });
    if (!end?.isSeen) return;
    const ways: Parameters<typeof showSystemAlert>[2] = [
      { text: '继续逛逛', style: 'cancel' },
      { text: '去购物车', onPress: () => openRoute('/mall/cart') },
    ];
    if (end.is === 'done') showSystemAlert(end.text, '可以继续挑选商品，或前往购物车结算', ways);
    else if (end.is === 'refused') showSystemAlert('加入购物车失败', end.text);
    else showSystemAlert('结果待确认', end.text, ways);
  }

  function buySelectedSku() {
    if (!selected) return openSkuSheet();
    openRoute({ pathname: '/mall/checkout', params: { product_id: id, sku_id: String(selected.id), quantity: '1' } });
  }

  return (
    <>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <ProductGallery product={product} />
        <ProductFacts product={product} selected={selected} onChoose={openSkuSheet} />
      </ScrollView>
      <MallFooter>
        <HeaderButton icon="cart-outline" label="打开购物车" onPress={() => openRoute('/mall/cart')} />
        <MallButton
          title="加入购物车"
          variant="secondary"
          busy={!!adding && '正在加入…'}
          disabled={isSoldOut}
          style={styles.action}
          onPress={addSelectedSkuToCart}
        />
        <MallButton
          title={isSoldOut ? '暂时无货' : '立即购买'}
          disabled={isSoldOut}
          style={styles.action}
          onPress={buySelectedSku}
        />
      </MallFooter>
      <SkuSheet
        visible={isSheetOpen}
        product={product}
        highlighted={highlighted}
        onHighlight={setHighlighted}
        onConfirm={confirmSku}
        onClose={() => setIsSheetOpen(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: MALL_COLORS.background },
  ways: { flexDirection: 'row', gap: 12, marginTop: 12 },
  content: { ...MALL_COLUMN, gap: 12, paddingTop: 4, paddingBottom: 20 },
  action: { flex: 1 },
});
