import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { type Load, failureText, runningStep } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { AppList } from '@/ui/list/list';
import { ListStatus } from '@/ui/list/list-status';
import { HeaderButton } from '@/ui/page/header-button';
import { openRoute } from '@/ui/page/open-route';

import { getMallCatalog, getMallProducts } from '../api';
import { MallEmpty, MallLoading, MallRetryRow } from '../kit/states';
import { MALL_COLORS } from '../kit/tokens';
import type { MallCategory, MallProduct } from '../records';
import { TopBar, useContentWidth } from './pieces';
import { FeaturedProduct, ProductCard } from './product-cards';
import { ALL_CATEGORIES, CategoryChips, ProductSearch } from './product-filters';
import { type ProductPages, hasMoreProducts, joinProductPages, productId } from './product-pages';

const GAP = 12;
const NO_PRODUCTS: MallProduct[] = [];

const productFailure = (load: Load<ProductPages>) => failureText(load, '商品列表加载失败');

export function MallScreen() {
  const { top, bottom } = useSafeAreaInsets();
  const margin = (useWindowDimensions().width - useContentWidth()) / 2;
  const [categoryId, setCategoryId] = useState(ALL_CATEGORIES);
  const [keyword, setKeyword] = useState('');
  const [catalog, catalogLoader] = useLoader<{ categories: MallCategory[] }>();
  const [load, loader] = useLoader<ProductPages>();

  const ask = useCallback(
    (page: number) => () => getMallProducts({ categoryId, keyword, page }),
    [categoryId, keyword],
  );

  useEffect(() => void catalogLoader.load('first', getMallCatalog), [catalogLoader]);
  useEffect(() => void loader.load('first', ask(1), { drop: 'now' }), [ask, loader]);

  function refresh() {
    void catalogLoader.load('refresh', getMallCatalog);
    void loader.load('refresh', ask(1), { drop: 'now' });
  }

  function loadNextPage() {
    if (load.is === 'ready' && hasMoreProducts(load.data)) void loader.more(ask(load.data.page + 1), joinProductPages);
  }

  const products = load.is === 'ready' ? load.data.items : NO_PRODUCTS;
  const keys = useMemo(() => keysOf(products, productId), [products]);
  const isFiltered = categoryId !== ALL_CATEGORIES || keyword !== '';
  const featured = isFiltered ? undefined : products.find(({ in_stock, cover_image }) => in_stock && cover_image);
  const catalogFailure = failureText(catalog, '商品分类加载失败');
  const failure = productFailure(load) || catalogFailure;

  const header = (
    <View style={styles.header}>
      <ProductSearch onSearch={setKeyword} />
      <CategoryChips
        categories={catalog.is === 'ready' ? catalog.data.categories : []}
        selected={categoryId}
        onSelect={setCategoryId}
      />
      {featured && <FeaturedProduct product={featured} />}
      {load.is === 'loading' ? (
        <MallLoading text="正在加载商品" />
      ) : products.length > 0 ? (
        !!catalogFailure && <MallRetryRow text={catalogFailure} onRetry={refresh} />
      ) : failure ? (
        <MallEmpty icon="cloud-offline-outline" title={failure} actionTitle="重试" onAction={refresh} />
      ) : (
        <MallEmpty title="这里暂时没有商品" description="换个分类或搜索词再看看" />
      )}
    </View>
  );

  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <TopBar title="电竞商城">
        <HeaderButton icon="cart-outline" label="购物车" onPress={() => openRoute('/mall/cart')} />
        <HeaderButton icon="receipt-outline" label="订单中心" onPress={() => openRoute('/mall/orders')} />
      </TopBar>
      <AppList
        data={products}
        numColumns={2}
        keyExtractor={(_, index) => keys[index]!}
        renderItem={renderProduct}
        header={header}
        footer={<Foot load={load} onMore={loadNextPage} />}
        contentContainerStyle={{ paddingHorizontal: margin - GAP / 2, paddingBottom: bottom }}
        keyboardShouldPersistTaps="handled"
        refreshing={runningStep(load) === 'refresh'}
        onRefresh={refresh}
        onEndReachedThreshold={0.45}
        onEndReached={loadNextPage}
      />
    </View>
  );
}

const renderProduct = ({ item }: { item: MallProduct }) => (
  <View style={styles.cell}>
    <ProductCard product={item} />
  </View>
);

function Foot({ load, onMore }: { load: Load<ProductPages>; onMore: () => void }) {
  if (load.is !== 'ready') return null;
  return (
    <View style={styles.foot}>
      {load.running === 'more' ? (
        <ListStatus is="loading" text="" />
      ) : load.failed ? (
        <ListStatus is="failed" text={productFailure(load)} retryLabel="重试" onRetry={onMore} />
      ) : (
        hasMoreProducts(load.data) && <ListStatus is="end" text="继续上滑加载" />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: MALL_COLORS.background },
  header: { gap: GAP, paddingTop: 4, paddingHorizontal: GAP / 2, paddingBottom: GAP },
  cell: { paddingHorizontal: GAP / 2, paddingBottom: GAP },
  // As high with its words as without, so that the end of the list stands still.
  foot: { minHeight: 56 },
});
