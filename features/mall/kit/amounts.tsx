import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';

import type { MallQuote } from '../records';
import { formatMallPrice } from './format';
import { MALL_COLORS, look } from './tokens';

type MallAmountsProps = {
  of: Pick<MallQuote, 'goods_amount' | 'shipping_fee' | 'pay_amount'>;
  /** Stands above the total. */
  children?: ReactNode;
};

/** Goods, shipping and total of a quote or an order. */
export function MallAmounts({ of, children }: MallAmountsProps) {
  return (
    <View style={styles.amounts}>
      <View style={styles.row}>
        <Text style={look.label}>商品金额</Text>
        <Text style={look.body}>¥{formatMallPrice(of.goods_amount)}</Text>
      </View>
      <View style={styles.row}>
        <Text style={look.label}>运费</Text>
        <Text style={look.body}>包邮（¥{formatMallPrice(of.shipping_fee)}）</Text>
      </View>
      {children}
      <View style={[styles.row, styles.totalRow]}>
        <Text style={look.strong}>应付金额</Text>
        <Text style={styles.total}>¥{formatMallPrice(of.pay_amount)}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  amounts: { gap: 10 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', columnGap: 12 },
  totalRow: { paddingTop: 12, borderTopWidth: 1, borderTopColor: MALL_COLORS.line },
  total: { ...look.price, fontSize: 19, lineHeight: 26 },
});
