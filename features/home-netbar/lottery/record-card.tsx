import { Suspense, memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Home } from '@/ui/kits';
import { lazyView } from '@/ui/lazy-view';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { NetbarCredentialRow } from '../credential-row';
import { formatNetbarManualCode, netbarDrawStatusText, netbarTime } from '../lottery-rules';
import type { NetbarDrawRecord } from '../records';
import { netbarLotteryStyles as look } from '../venue-look';

const QR_SIZE = 160;

const QrCode = lazyView(
  async () => (await import('react-native-qrcode-svg')).default,
  () => <Text style={[look.note, look.centred]}>二维码加载失败，请重新进入本页</Text>,
);

/** A QR code is slow to draw: a further page must not draw those above it again. */
export const RecordCard = memo(function RecordCard({ record }: { record: NetbarDrawRecord }) {
  const { prize, status, venue_no } = record;
  const isValid = status === 'valid';
  return (
    <Home.Card>
      <View>
        <Text style={look.label}>
          {`${prize?.name || '谢谢参与'} · `}
          <Text style={isValid ? styles.valid : styles.over}>{netbarDrawStatusText(status)}</Text>
        </Text>
        <Text style={look.note}>{`${venue_no && `网吧编号 ${venue_no} · `}消耗${record.cost}积分`}</Text>
      </View>
      <NetbarCredentialRow value={record.draw_no} />
      {prize && (
        <>
          <View>
            <Text style={look.note}>{[prize.content, prize.conditions].filter(Boolean).join(' · ')}</Text>
            <Text style={look.note}>{`有效至 ${netbarTime(record.expires_at)}`}</Text>
          </View>
          {isValid && <Codes record={record} />}
          <Text style={look.note}>到店后由网吧负责人核销。如遇拒绝兑换或其他问题，请凭业务单号联系平台客服。</Text>
        </>
      )}
    </Home.Card>
  );
});

function Codes({ record: { manual_code, redemption_code } }: { record: NetbarDrawRecord }) {
  return (
    <>
      <NetbarCredentialRow label="兑奖码" value={manual_code} displayValue={formatNetbarManualCode(manual_code)} />
      {/^[0-9a-f]{32}$/.test(redemption_code) && (
        <View style={styles.scan}>
          <View style={styles.qr}>
            <Suspense fallback={<Home.Wait />}>
              <QrCode value={redemption_code} size={QR_SIZE} />
            </Suspense>
          </View>
          <Text style={look.note}>向网吧负责人出示此二维码</Text>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  valid: { color: HOME_COLORS.primary },
  over: { color: HOME_COLORS.secondary, fontWeight: '400' },
  scan: { alignItems: 'center', gap: 12, paddingVertical: 10 },
  qr: { width: QR_SIZE, height: QR_SIZE, justifyContent: 'center' },
});
