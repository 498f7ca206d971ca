import Ionicons from '@expo/vector-icons/Ionicons';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';

import { formatMallPrice } from '../format';
import { MallAmounts } from '../kit/amounts';
import { MallCard, MallCover } from '../kit/card';
import { MallRetryRow } from '../kit/states';
import { MALL_COLORS } from '../kit/tokens';
import type { MallCartItem, MallQuoteItem } from '../records';
import type { CheckoutState } from './checkout';

/** Every amount is the quote's: the lines stand in for it without any. */
export function ItemsCard({ lines, quote }: { lines: MallCartItem[]; quote: CheckoutState['quote'] }) {
  const rows: Row[] = quote?.items ?? lines;
  return (
    <MallCard style={styles.card}>
      <View style={styles.beside}>
        <Ionicons name="bag-handle-outline" size={18} color={MALL_COLORS.primary} />
        <Text accessibilityRole="header" style={styles.heading}>
          平台自营商品
        </Text>
      </View>
      {rows.map((row, place) => (
        <QuoteItem key={place} row={row} isQuoted={!!quote} />
      ))}
    </MallCard>
  );
}

type Row = Omit<MallQuoteItem, 'sku_id' | 'line_amount'> & { line_amount?: string };

function QuoteItem({ row, isQuoted }: { row: Row; isQuoted: boolean }) {
  return (
    <View style={styles.row}>
      {isQuoted ? <MallCover size={60} source={row.cover_image} /> : <MallCover size={60} icon="time-outline" />}
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.title}>
          {row.product_title}
        </Text>
        <Text style={styles.small}>
          {row.sku_title} · ×{row.quantity}
        </Text>
      </View>
      <Text style={[styles.end, isQuoted ? styles.amount : styles.small]}>
        {isQuoted ? `¥${formatMallPrice(row.line_amount)}` : '等待报价'}
      </Text>
    </View>
  );
}

type AmountsCardProps = CheckoutState & {
  /** Only where a quote can be had. */
  onRetry?: () => void;
};

export function AmountsCard({ quote, isQuoting, error, onRetry }: AmountsCardProps) {
  return (
    <MallCard style={styles.card}>
      <Text accessibilityRole="header" style={styles.heading}>
        金额明细
      </Text>
      {isQuoting ? (
        <View style={[styles.beside, styles.quoting]}>
          <ActivityIndicator size="small" color={MALL_COLORS.primary} />
          <Text style={styles.small}>正在核对商品价格和收货地区</Text>
        </View>
      ) : quote ? (
        <MallAmounts of={quote}>
          <View style={styles.beside}>
            <Ionicons name="checkmark-circle" size={15} color={MALL_COLORS.success} />
            <Text style={styles.small}>收货地区已通过配送范围校验</Text>
          </View>
        </MallAmounts>
      ) : error && onRetry ? (
        <MallRetryRow text={error} onRetry={onRetry} />
      ) : (
        <Text style={styles.warning}>{error || '选择收货地址后计算服务端报价'}</Text>
      )}
    </MallCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 14 },
  beside: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  heading: { color: MALL_COLORS.ink, fontSize: 16, lineHeight: 22, fontWeight: '700' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 4 },
  title: { color: MALL_COLORS.ink, fontSize: 14, lineHeight: 20, fontWeight: '600' },
  small: { color: MALL_COLORS.muted, fontSize: 12, lineHeight: 18 },
  end: { minWidth: 68, textAlign: 'right' },
  amount: { color: MALL_COLORS.ink, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  // As high as the amounts that take its place, so that the page does not jump.
  quoting: { minHeight: 127, justifyContent: 'center' },
  warning: { color: MALL_COLORS.warning, fontSize: 14, lineHeight: 21 },
});
