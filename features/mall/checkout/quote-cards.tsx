import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';

import { MallAmounts } from '../kit/amounts';
import { MallCard, MallCover } from '../kit/card';
import { formatMallPrice } from '../kit/format';
import { MallRetryRow } from '../kit/states';
import { MALL_COLORS, Mall, look } from '../kit/tokens';
import type { MallCartItem, MallQuoteItem } from '../records';
import type { CheckoutState } from './checkout';

/** Every amount is the quote's: the lines stand in for it without any. */
export function ItemsCard({ lines, quote }: { lines: MallCartItem[]; quote: CheckoutState['quote'] }) {
  const rows: Row[] = quote?.items ?? lines;
  return (
    <MallCard>
      <View style={styles.beside}>
        <Ionicons name="bag-handle-outline" size={18} color={MALL_COLORS.primary} />
        <View style={look.fill}>
          <Mall.Heading text="平台自营商品" />
        </View>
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
        <Text numberOfLines={2} style={look.strong}>
          {row.product_title}
        </Text>
        <Text style={look.small}>
          {row.sku_title} · ×{row.quantity}
        </Text>
      </View>
      <Text style={[styles.end, isQuoted ? look.strong : look.small]}>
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
    <MallCard title="金额明细">
      {isQuoting ? (
        <View style={styles.quoting}>
          <Mall.Wait text="正在核对商品价格和收货地区" />
        </View>
      ) : quote ? (
        <MallAmounts of={quote}>
          <View style={styles.beside}>
            <Ionicons name="checkmark-circle" size={15} color={MALL_COLORS.success} />
            <Text style={look.small}>收货地区已通过配送范围校验</Text>
          </View>
        </MallAmounts>
      ) : error && onRetry ? (
        <MallRetryRow text={error} onRetry={onRetry} />
      ) : (
        <Mall.ErrorLine text={error || '选择收货地址后计算服务端报价'} />
      )}
    </MallCard>
  );
}

const styles = StyleSheet.create({
  beside: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 4 },
  end: { minWidth: 68, textAlign: 'right' },
  // As high as the amounts that take its place, so that the page does not jump.
  quoting: { minHeight: 133, justifyContent: 'center' },
});
