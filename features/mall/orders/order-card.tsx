import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MallCard, MallCover } from '../kit/card';
import { formatMallDate, formatMallPrice } from '../kit/format';
import { MALL_COLORS, MALL_COLUMN, look } from '../kit/tokens';
import type { MallOrder, MallOrderItem } from '../records';
import { MALL_ORDER_STATUS, getMallOrderStatusLabel } from '../rules';

const STATUS_COLORS: Record<number, string> = {
  [MALL_ORDER_STATUS.CLOSED]: MALL_COLORS.muted,
  [MALL_ORDER_STATUS.REFUNDED]: MALL_COLORS.success,
};

export const OrderCard = memo(function OrderCard({ order }: { order: MallOrder }) {
  const { order_no: orderNo, status, items } = order;
  const pieces = order.item_count || items.reduce((sum, { quantity }) => sum + quantity, 0);
  return (
    <View style={styles.place}>
      <Press disabled={!orderNo} onPress={() => openRoute({ pathname: '/mall/order/[orderNo]', params: { orderNo } })}>
        <MallCard>
          <View style={look.row}>
            <Ionicons name="bag-outline" size={16} color={MALL_COLORS.primary} />
            <Text numberOfLines={1} style={[look.note, look.fill]}>
              订单号 {orderNo}
            </Text>
            <Text numberOfLines={1} style={[styles.status, { color: STATUS_COLORS[status] ?? MALL_COLORS.primary }]}>
              {order.status_text || getMallOrderStatusLabel(status)}
            </Text>
          </View>
          <Goods items={items} pieces={pieces} />
          <View style={[look.row, styles.sums]}>
            <Text style={look.note}>{formatMallDate(order.created_at)}</Text>
            <View style={[look.row, styles.sums]}>
              <Text style={look.note}>订单金额</Text>
              <Text style={styles.amount}>¥{formatMallPrice(order.pay_amount)}</Text>
            </View>
          </View>
          <View style={[look.row, styles.actions]}>
            <Text style={[look.note, look.fill]}>共 {pieces} 件</Text>
            <Text style={look.link}>{status === MALL_ORDER_STATUS.PENDING_PAYMENT ? '去付款' : '查看详情'}</Text>
            <Ionicons name="chevron-forward" size={14} color={MALL_COLORS.primary} />
          </View>
        </MallCard>
      </Press>
    </View>
  );
});

function Goods({ items, pieces }: { items: MallOrderItem[]; pieces: number }) {
  const [first] = items;
  if (!first) {
    return (
      <View style={styles.goods}>
        <MallCover size={64} icon="bag-outline" />
        <Text style={look.strong}>共 {pieces} 件商品</Text>
      </View>
    );
  }
  return (
    <View style={styles.goods}>
      <MallCover size={64} source={first.cover_image} />
      <View style={styles.names}>
        <Text numberOfLines={1} style={look.strong}>
          {first.product_title}
        </Text>
        <Text numberOfLines={1} style={look.note}>
          {first.sku_title}
        </Text>
      </View>
      <Text style={look.note}>{items.length > 1 ? `等 ${items.length} 件` : `×${first.quantity}`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { ...MALL_COLUMN, paddingTop: 12 },
  status: { ...TEXT.small, maxWidth: '45%', fontWeight: '700' },
  goods: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  names: { flex: 1, gap: 4 },
  sums: { flexShrink: 1, flexWrap: 'wrap', justifyContent: 'space-between' },
  amount: { ...TEXT.title, color: MALL_COLORS.ink, fontWeight: '800' },
  actions: { gap: 2, paddingTop: 12, borderTopWidth: 1, borderTopColor: MALL_COLORS.line },
});
