import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MALL_COLORS, look } from '../kit/tokens';
import type { MallProduct } from '../records';
import { Price, ProductPicture, hasPriceRange } from './pieces';

function openProduct({ id }: MallProduct) {
  if (id) openRoute({ pathname: '/mall/[id]', params: { id } });
}

export const ProductCard = memo(function ProductCard({ product }: { product: MallProduct }) {
  const { title, cover_image, price_min, in_stock } = product;
  return (
    <Press
      accessibilityLabel={`${title}，${in_stock ? `¥${price_min}` : '暂时无货'}`}
      style={styles.card}
      onPress={() => openProduct(product)}
    >
      <View>
        <ProductPicture source={cover_image} style={styles.cover} />
        {!in_stock && <Text style={styles.soldOut}>暂时无货</Text>}
      </View>
      <View style={styles.words}>
        <Text numberOfLines={1} style={look.strong}>
          {title}
        </Text>
        <Price yuan={price_min} size={16} isLowest={hasPriceRange(product)} />
      </View>
    </Press>
  );
});

export function FeaturedProduct({ product }: { product: MallProduct }) {
  return (
    <Press
      accessibilityLabel={`查看商品 ${product.title}`}
      description={`¥${product.price_min}`}
      onPress={() => openProduct(product)}
    >
      <LinearGradient colors={['#4A12C4', '#9A5BFF']} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.banner}>
        <View style={styles.pitch}>
          <Text numberOfLines={2} style={styles.bannerTitle}>
            {product.title}
          </Text>
          <Text style={[look.link, styles.pill]}>查看商品</Text>
        </View>
        <ProductPicture source={product.cover_image} style={styles.bannerCover} />
      </LinearGradient>
    </Press>
  );
}

const styles = StyleSheet.create({
  card: { overflow: 'hidden', borderRadius: 16, backgroundColor: MALL_COLORS.surface },
  cover: { aspectRatio: 1.38 },
  soldOut: {
    ...TEXT.caption,
    position: 'absolute',
    bottom: 8,
    left: 8,
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderRadius: 11,
    backgroundColor: 'rgba(40, 22, 79, 0.76)',
    color: MALL_COLORS.surface,
  },
  words: { gap: 4, padding: 12, paddingTop: 10 },
  banner: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14, paddingLeft: 20, borderRadius: 20 },
  pitch: { flex: 1, alignItems: 'flex-start', gap: 14 },
  bannerTitle: { color: MALL_COLORS.surface, fontSize: 19, lineHeight: 27, fontWeight: '800' },
  pill: {
    paddingVertical: 6,
    paddingHorizontal: 14,
    borderRadius: 15,
    backgroundColor: MALL_COLORS.surface,
  },
  bannerCover: { width: 128, height: 116, borderRadius: 14 },
});
