import { ScrollView, StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { MallButton } from '../kit/button';
import { MallCover } from '../kit/card';
import { MallSheet } from '../kit/sheet';
import { MALL_COLORS, look } from '../kit/tokens';
import type { MallProduct, MallSku } from '../records';
import { Price, priceText } from './pieces';

export const isInStock = (sku?: MallSku) => !!sku && sku.stock > 0;

type SkuSheetProps = {
  visible: boolean;
  product: MallProduct;
  /** Counts for nothing until it is confirmed. */
  highlighted?: MallSku;
  onHighlight: (sku: MallSku) => void;
  onConfirm: () => void;
  onClose: () => void;
};

export function SkuSheet({ visible, product, highlighted, onHighlight, onConfirm, onClose }: SkuSheetProps) {
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  return (
    <MallSheet
      title="选择规格"
      visible={visible}
      maxHeight={Math.min(height * 0.9, height - top - 48)}
      backdropAccessibilityLabel="关闭规格选择"
      onClose={onClose}
    >
      <View style={styles.summary}>
        <MallCover source={product.cover_image} size={84} />
        <View style={styles.words}>
          <Text numberOfLines={1} style={look.strong}>
            {product.title}
          </Text>
          <Text numberOfLines={1} style={look.note}>
            {highlighted?.title || '请选择规格'}
          </Text>
          <Price yuan={highlighted?.price || product.price_min} size={20} />
        </View>
      </View>
      <Text style={look.strong}>规格</Text>
      <ScrollView contentContainerStyle={styles.options}>
        {product.skus.map((sku, index) => (
          <Option key={index} sku={sku} isSelected={sku === highlighted} onPress={() => onHighlight(sku)} />
        ))}
      </ScrollView>
      <Text style={look.note}>
        {highlighted && isInStock(highlighted) ? stockText(highlighted) : '当前规格暂时无货'}
      </Text>
      <MallButton title="确认" disabled={!isInStock(highlighted)} style={styles.confirm} onPress={onConfirm} />
    </MallSheet>
  );
}

const stockText = ({ stock }: MallSku) => `库存 ${stock} 件`;

function Option({ sku, isSelected, onPress }: { sku: MallSku; isSelected: boolean; onPress: () => void }) {
  const isSoldOut = !isInStock(sku);
  return (
    <Press
      accessibilityRole="radio"
      accessibilityLabel={`${sku.title}，${priceText(sku.price)}，${isSoldOut ? '暂时无货' : stockText(sku)}`}
      aria-checked={isSelected}
      disabled={isSoldOut}
      style={[styles.option, isSelected && styles.selected]}
      onPress={onPress}
    >
      <Text style={[look.body, isSelected && styles.selectedTitle]}>
        {isSoldOut ? `${sku.title} · 缺货` : sku.title}
      </Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  summary: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 8 },
  words: { flex: 1, gap: 4 },
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, paddingBottom: 4 },
  option: {
    maxWidth: '100%',
    paddingVertical: 9,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: MALL_COLORS.line,
    borderRadius: 12,
    backgroundColor: MALL_COLORS.background,
  },
  selected: { borderColor: MALL_COLORS.primary, backgroundColor: MALL_COLORS.primarySoft },
  selectedTitle: { color: MALL_COLORS.primary },
  confirm: { marginTop: 8 },
});
