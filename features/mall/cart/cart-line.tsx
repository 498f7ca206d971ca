import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { IoniconName } from '@/ui/icon-names';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { MallCard, MallCover } from '../kit/card';
import { formatMallPrice } from '../kit/format';
import { MALL_COLORS, Mall, look } from '../kit/tokens';
import type { MallCartItem } from '../records';
import { isMallCartItemBuyable } from '../rules';
import { steppedQuantity } from './cart';
import type { CartActions } from './use-cart';

type CartLineProps = {
  line: MallCartItem;
  isTicked: boolean;
  /** The id of the line that is being changed: no other can be meanwhile. */
  busyId: string | null;
  actions: CartActions;
};

export const CartLine = memo(function CartLine({ line, isTicked, busyId, actions }: CartLineProps) {
  const id = line.cart_id;
  const title = line.product_title || '商城商品';
  const isBuyable = isMallCartItemBuyable(line);
  const isLocked = busyId !== null;

  function stepBy(step: 1 | -1) {
    const target = steppedQuantity(line, step);
    return isLocked || target === null ? undefined : () => actions.changeQuantity(id, target);
  }

  return (
    <MallCard style={styles.card}>
      <Mall.CheckBox
        accessibilityLabel={title}
        isOn={isTicked}
        disabled={!isBuyable}
        onPress={() => actions.toggleItem(id)}
      />
      <View style={!isBuyable && styles.faded}>
        <MallCover source={line.cover_image} size={80} />
      </View>
      <View style={styles.body}>
        <View style={styles.top}>
          <View style={styles.naming}>
            <Text numberOfLines={2} style={look.strong}>
              {title}
            </Text>
            <Text numberOfLines={1} style={look.small}>
              {line.sku_title || '默认规格'}
            </Text>
            {!isBuyable && (
              <Text style={[look.small, styles.warning]}>{line.stock > 0 ? '当前商品不可购买' : '暂时无货'}</Text>
            )}
          </View>
          <GlyphButton
            icon="trash-outline"
            label="移除商品"
            onPress={isLocked ? undefined : () => actions.confirmRemove(id)}
          />
        </View>
        <View style={styles.bottom}>
          <Text style={look.price}>¥{formatMallPrice(line.price)}</Text>
          <View style={styles.stepper}>
            <GlyphButton icon="remove" label="减少数量" onPress={stepBy(-1)} />
            <Text style={[look.strong, styles.quantity]}>{busyId === id ? '…' : line.quantity}</Text>
            <GlyphButton icon="add" label="增加数量" onPress={stepBy(1)} />
          </View>
        </View>
      </View>
    </MallCard>
  );
});

/** Disabled without `onPress`. */
function GlyphButton({ icon, label, onPress }: { icon: IoniconName; label: string; onPress?: () => void }) {
  return (
    <Press accessibilityLabel={label} disabled={!onPress} style={styles.glyph} onPress={onPress}>
      <Ionicons name={icon} size={17} color={MALL_COLORS.muted} />
    </Press>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 0, marginBottom: 12, padding: 12, paddingLeft: 2 },
  faded: { opacity: 0.35 },
  body: { flex: 1, gap: 8, marginLeft: 12 },
  top: { flexDirection: 'row', alignItems: 'flex-start' },
  naming: { flex: 1, gap: 2, paddingTop: 5 },
  warning: { color: MALL_COLORS.warning },
  bottom: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 6 },
  stepper: { flexDirection: 'row', alignItems: 'center', borderRadius: 15, backgroundColor: MALL_COLORS.background },
  // As large as a finger, in the place of 32 by 30.
  glyph: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: -7,
    marginHorizontal: -6,
  },
  quantity: { minWidth: 24, textAlign: 'center' },
});
