import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MallCard } from '../kit/card';
import { MALL_COLORS, look } from '../kit/tokens';
import type { MallProduct, MallSku } from '../records';
import { Price, hasPriceRange } from './pieces';

type ProductFactsProps = { product: MallProduct; selected?: MallSku; onChoose: () => void };

/** Price and stock are the product's until a variant has been chosen, and then the variant's. */
export function ProductFacts({ product, selected, onChoose }: ProductFactsProps) {
  const hasSkus = product.skus.length > 0;
  const choice = selected?.title || (hasSkus ? '请选择' : '暂无规格');
  const { stock } = selected ?? product;
  return (
    <>
      <MallCard style={styles.facts}>
        <View style={styles.naming}>
          <Price yuan={selected?.price || product.price_min} size={26} isLowest={!selected && hasPriceRange(product)} />
          <Text style={styles.title}>{product.title}</Text>
          {!!product.subtitle && <Text style={look.label}>{product.subtitle}</Text>}
        </View>
        <Press accessibilityLabel={`选择规格，${choice}`} disabled={!hasSkus} style={styles.row} onPress={onChoose}>
          <Text style={look.label}>规格</Text>
          <Text style={[look.body, look.fill]}>{choice}</Text>
          {hasSkus && <Ionicons name="chevron-forward" size={18} color={MALL_COLORS.muted} />}
        </Press>
        <View style={styles.row}>
          <Text style={look.label}>库存</Text>
          <Text style={[look.body, look.fill]}>{stock > 0 ? `${stock} 件` : '暂时无货'}</Text>
        </View>
      </MallCard>
      <MallCard title="商品详情">
        <Text selectable style={look.label}>
          {product.detail || '暂无商品说明'}
        </Text>
      </MallCard>
    </>
  );
}

const styles = StyleSheet.create({
  facts: { gap: 0, paddingBottom: 2 },
  naming: { gap: 4, paddingBottom: 14 },
  title: { ...TEXT.heading, color: MALL_COLORS.ink, fontWeight: '700' },
  row: { ...look.row, gap: 16, paddingVertical: 13, borderTopWidth: 1, borderTopColor: MALL_COLORS.line },
});
