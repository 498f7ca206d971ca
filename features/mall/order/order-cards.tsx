import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { formatAdministrativeRegion } from '@/core/api/regions';
import { usePart } from '@/core/store';
import type { IoniconName } from '@/ui/icon-names';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { MallAmounts } from '../kit/amounts';
import { MallCard, MallCover } from '../kit/card';
import { formatMallDate, formatMallPrice } from '../kit/format';
import { MALL_COLORS, Mall, look } from '../kit/tokens';
import type { MallOrder, MallOrderItem } from '../records';
import { MALL_ORDER_STATUS, canConfirmMallOrder, getMallReceiptNotice } from '../rules';
import { isPayable } from './order-page';
import { type Parcels, shownOf } from './parcels';
import { Fact } from './pieces';

const STATUS_ICONS: Record<number, IoniconName> = {
  [MALL_ORDER_STATUS.RECEIVED]: 'checkmark-circle-outline',
  [MALL_ORDER_STATUS.CLOSED]: 'close-circle-outline',
};

type Props = { order: MallOrder };

export function StatusCard({ parcels, order }: Props & { parcels: Parcels }) {
  const delivery = usePart(parcels.delivery, shownOf);
  const next = isPayable(order)
    ? `请在 ${formatMallDate(order.expires_at)} 前完成支付`
    : getMallReceiptNotice(delivery, order) ||
      (canConfirmMallOrder(order) ? '物流确认签收后 3 天无进行中售后将自动确认收货' : '请根据订单进度完成后续操作');
  return (
    <MallCard style={styles.status}>
      <View style={look.disc}>
        <Ionicons name={STATUS_ICONS[order.status] ?? 'cube-outline'} size={26} color={MALL_COLORS.primary} />
      </View>
      <View style={styles.lines}>
        <Text accessibilityRole="header" style={styles.title}>
          {order.status_text || '订单状态更新中'}
        </Text>
        <Text style={look.note}>{next}</Text>
      </View>
    </MallCard>
  );
}

export function GoodsCard({ order }: Props) {
  return (
    <MallCard title="商品信息">
      {order.items.map((item, place) => (
        <OrderItem key={place} item={item} />
      ))}
      <MallAmounts of={order} />
    </MallCard>
  );
}

function OrderItem({ item }: { item: MallOrderItem }) {
  return (
    <View style={styles.item}>
      <MallCover source={item.cover_image} />
      <View style={styles.lines}>
        <Text numberOfLines={2} style={look.strong}>
          {item.product_title}
        </Text>
        <Text numberOfLines={1} style={look.note}>
          {item.sku_title}
        </Text>
        <View style={look.row}>
          <Text style={[look.strong, look.fill]}>¥{formatMallPrice(item.unit_price)}</Text>
          <Text style={look.note}>×{item.quantity}</Text>
        </View>
      </View>
    </View>
  );
}

export function ReceiverCard({ order: { address } }: Props) {
  return (
    <MallCard title="收货信息" style={styles.receiver}>
      <View style={look.row}>
        <Text style={[look.strong, styles.name]}>{address.receiver_name || '收货信息缺失'}</Text>
        <Text style={look.label}>{address.mobile}</Text>
      </View>
      <Text style={look.label}>
        {formatAdministrativeRegion(address)} {address.detail_address}
      </Text>
      {!address.region_valid && <Mall.ErrorLine text={address.region_error || '该历史地址的行政区需要核对'} />}
    </MallCard>
  );
}

export function InformationCard({ order }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <MallCard>
      <Press
        accessibilityLabel={isOpen ? '收起订单信息' : '展开订单信息'}
        hitSlop={12}
        style={look.row}
        onPress={() => setIsOpen(!isOpen)}
      >
        <View style={look.fill}>
          <Mall.Heading text="订单信息" note={isOpen ? '收起' : '展开'} />
        </View>
        <Ionicons name={isOpen ? 'chevron-up' : 'chevron-down'} size={15} color={MALL_COLORS.muted} />
      </Press>
      <Fact label="订单编号">{order.order_no}</Fact>
      {isOpen && (
        <>
          <Fact label="创建时间">{formatMallDate(order.created_at)}</Fact>
          {!!order.paid_at && <Fact label="付款时间">{formatMallDate(order.paid_at)}</Fact>}
          {!!order.shipped_at && <Fact label="发货时间">{formatMallDate(order.shipped_at)}</Fact>}
          {!!order.received_at && <Fact label="确认收货时间">{formatMallDate(order.received_at)}</Fact>}
        </>
      )}
    </MallCard>
  );
}

const styles = StyleSheet.create({
  status: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  title: { color: MALL_COLORS.ink, fontSize: 20, lineHeight: 28, fontWeight: '700' },
  lines: { flex: 1, gap: 4 },
  item: { flexDirection: 'row', gap: 12, marginBottom: 4 },
  receiver: { gap: 8 },
  name: { flexShrink: 1, minWidth: 0 },
});
