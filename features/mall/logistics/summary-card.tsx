import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { copyText } from '@/core/platform/clipboard';
import { showAppToast } from '@/ui/overlay/toast';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MallCard } from '../kit/card';
import { formatMallDate } from '../kit/format';
import { MALL_COLORS, Mall, look } from '../kit/tokens';
import type { Parcel, Wording } from './parcel';

export function SummaryCard({ parcel, wording }: { parcel: Parcel; wording: Wording }) {
  const { company, tracking_no, signed_at, synced_at } = parcel.shipment;
  const trackingNo = tracking_no.trim();

  async function copyTrackingNo() {
    if (await copyText(trackingNo)) showAppToast({ message: `${wording.waybill}已复制`, type: 'success' });
    else showAppToast({ message: '复制失败，请长按选择物流单号', type: 'error' });
  }

  return (
    <MallCard style={styles.card}>
      <View style={styles.head}>
        <View style={look.disc}>
          <Ionicons name={wording.icon} size={24} color={MALL_COLORS.primary} />
        </View>
        <View style={look.fill}>
          <Text style={styles.status}>{parcel.status}</Text>
          <Text style={look.note}>{parcel.way}</Text>
        </View>
      </View>
      <Text style={look.strong}>{company || '承运公司待更新'}</Text>
      <View style={look.row}>
        <Text style={look.note}>{wording.waybill}</Text>
        <Text selectable={!!trackingNo} style={[look.body, look.fill]}>
          {trackingNo || '运单号待更新'}
        </Text>
        <Mall.Button
          look="word"
          label="复制"
          accessibilityLabel={`复制${wording.waybill}`}
          disabled={!trackingNo}
          onPress={() => void copyTrackingNo()}
        />
      </View>
      {signed_at > 0 && <Text style={look.note}>物流确认签收 {formatMallDate(signed_at)}</Text>}
      <Text style={look.note}>{synced_at > 0 ? `最近同步 ${formatMallDate(synced_at)}` : '尚未成功同步物流信息'}</Text>
      {!!parcel.notice && (
        <View style={[look.inset, styles.notice]}>
          <Ionicons name="information-circle-outline" size={18} color={MALL_COLORS.primary} />
          <Text style={[look.note, look.fill]}>{parcel.notice}</Text>
        </View>
      )}
    </MallCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 4 },
  head: {
    ...look.row,
    gap: 12,
    marginBottom: 10,
    paddingBottom: 14,
    borderBottomWidth: 1,
    borderBottomColor: MALL_COLORS.line,
  },
  status: { ...TEXT.heading, color: MALL_COLORS.ink, fontWeight: '800' },
  notice: { flexDirection: 'row', marginTop: 10 },
});
