import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';

import { MALL_COLORS } from '../kit/tokens';
import type { MallProduct } from '../records';
import { Price, ProductPicture, hasPriceRange } from './pieces';

function openProduct({ id }: MallProduct) {
  if (id) openRoute({ pathname: '/mall/[id]', params: { id } });
}

export const ProductCard = memo(function ProductCard({ product }: { product: MallProduct }) {
  const { title, cover_image, price_min, in_stock } = product;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${title}，${in_stock ? `¥${price_min}` : '暂时无货'}`}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
      onPress={() => openProduct(product)}
    >
      <View>
        <ProductPicture source={cover_image} style={styles.cover} />
        {!in_stock && <Text style={styles.soldOut}>暂时无货</Text>}
      </View>
      <View style={styles.words}>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <Price yuan={price_min} size={16} isLowest={hasPriceRange(product)} />
      </View>
    </Pressable>
  );
});

export function FeaturedProduct({ product }: { product: MallProduct }) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`查看商品 ${product.title}`}
      style={({ pressed }) => pressed && styles.pressed}
      onPress={() => openProduct(product)}
    >
      <LinearGradient colors={['#4A12C4', '#9A5BFF']} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.banner}>
        <View style={styles.pitch}>
          <Text numberOfLines={2} style={styles.bannerTitle}>
            {product.title}
          </Text>
          <Text style={styles.pill}>查看商品</Text>
        </View>
        <ProductPicture source={product.cover_image} style={styles.bannerCover} />
      </LinearGradient>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { overflow: 'hidden', borderRadius: 16, backgroundColor: MALL_COLORS.surface },
  pressed: { opacity: 0.86 },
  cover: { aspectRatio: 1.38 },
  soldOut: {
    position: 'absolute',
    bottom: 8,
    left: 8,
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderRadius: 11,
    backgroundColor: 'rgba(40, 22, 79, 0.76)',
    color: MALL_COLORS.surface,
    fontSize: 11,
    lineHeight: 16,
  },
  words: { gap: 4, padding: 12, paddingTop: 10 },
  title: { color: MALL_COLORS.ink, fontSize: 14, lineHeight: 20, fontWeight: '600' },
  banner: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14, paddingLeft: 20, borderRadius: 20 },
  pitch: { flex: 1, alignItems: 'flex-start', gap: 14 },
  bannerTitle: { color: MALL_COLORS.surface, fontSize: 19, lineHeight: 27, fontWeight: '800' },
  pill: {
    paddingVertical: 6,
    paddingHorizontal: 14,
    borderRadius: 15,
    backgroundColor: MALL_COLORS.surface,
    color: MALL_COLORS.primary,
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '700',
  },
  bannerCover: { width: 128, height: 116, borderRadius: 14 },
});
