import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { copyText } from '@/core/platform/clipboard';
import { showAppToast } from '@/ui/overlay/toast';
import { Text } from '@/ui/text';

import { formatMallDate } from '../format';
import { MallTextButton } from '../kit/button';
import { MallCard } from '../kit/card';
import { MALL_COLORS } from '../kit/tokens';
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
        <View style={styles.disc}>
          <Ionicons name={wording.icon} size={24} color={MALL_COLORS.primary} />
        </View>
        <View style={styles.wide}>
          <Text style={styles.status}>{parcel.status}</Text>
          <Text style={styles.note}>{parcel.way}</Text>
        </View>
      </View>
      <Text style={styles.company}>{company || '承运公司待更新'}</Text>
      <View style={styles.waybill}>
        <Text style={styles.note}>{wording.waybill}</Text>
        <Text selectable={!!trackingNo} style={styles.number}>
          {trackingNo || '运单号待更新'}
        </Text>
        <MallTextButton
          title="复制"
          accessibilityLabel={`复制${wording.waybill}`}
          disabled={!trackingNo}
          onPress={() => void copyTrackingNo()}
        />
      </View>
      {signed_at > 0 && <Text style={styles.note}>物流确认签收 {formatMallDate(signed_at)}</Text>}
      <Text style={styles.note}>
        {synced_at > 0 ? `最近同步 ${formatMallDate(synced_at)}` : '尚未成功同步物流信息'}
      </Text>
      {!!parcel.notice && (
        <View style={styles.notice}>
          <Ionicons name="information-circle-outline" size={18} color={MALL_COLORS.primary} />
          <Text style={styles.noticeText}>{parcel.notice}</Text>
        </View>
      )}
    </MallCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 4 },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 10,
    paddingBottom: 14,
    borderBottomWidth: 1,
    borderBottomColor: MALL_COLORS.line,
  },
  disc: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: MALL_COLORS.primarySoft,
  },
  wide: { flex: 1, gap: 2 },
  status: { color: MALL_COLORS.ink, fontSize: 18, lineHeight: 25, fontWeight: '800' },
  note: { color: MALL_COLORS.muted, fontSize: 13, lineHeight: 19 },
  company: { color: MALL_COLORS.ink, fontSize: 15, lineHeight: 21, fontWeight: '700' },
  waybill: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  number: { flex: 1, minWidth: 0, color: MALL_COLORS.ink, fontSize: 14, lineHeight: 20 },
  notice: {
    flexDirection: 'row',
    gap: 6,
    marginTop: 10,
    padding: 10,
    borderRadius: 12,
    backgroundColor: MALL_COLORS.background,
  },
  noticeText: { flex: 1, color: MALL_COLORS.ink, fontSize: 13, lineHeight: 19 },
});
