import { StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { look } from './pieces';
import {
  type GiftWithdrawRecord,
  WITHDRAW_STATUS_META,
  WITHDRAW_TYPE_META,
  type WithdrawStatus,
} from './withdraw-rules';

type WithdrawRecordCardProps = {
  record: GiftWithdrawRecord;
  coinName: string;
  isConfirming: boolean;
  onConfirm: () => void;
};

export function WithdrawRecordCard({ record, coinName, isConfirming, onConfirm }: WithdrawRecordCardProps) {
  const { name, shouxufei, remark } = record;
  const method = WITHDRAW_TYPE_META[record.type]?.label ?? '其他方式';
  return (
    <Dark.Card style={styles.record}>
      <View style={look.row}>
        <Text style={[look.title, styles.fill]}>
          提现 <Text style={[look.gain, styles.amount]}>{record.money}</Text> {coinName}
        </Text>
        <StatusBadge status={record.is_check} />
      </View>
      <Fact label="人民币" value={`￥${record.pay_money}`} />
      <Fact label="方式" value={name ? `${method} 【${name}】` : method} />
      {Number(shouxufei) > 0 && <Fact label="手续费" value={shouxufei + coinName} />}
      {!!remark && <Text style={[look.note, styles.remark]}>{`后台备注：${remark}`}</Text>}
      <Text style={[look.note, styles.right]}>{record.create_time}</Text>
      {record.canConfirm && <Dark.Button label="微信确认收款" busy={isConfirming} onPress={onConfirm} />}
    </Dark.Card>
  );
}

export const Fact = ({ label, value }: { label: string; value: string }) => (
  <View style={look.row}>
    <Text style={[look.text, styles.label]}>{label}</Text>
    <Text style={[look.text, styles.fill, styles.right]}>{value}</Text>
  </View>
);

const UNKNOWN: WithdrawStatus = { label: '未知状态', tone: 'pending' };
const TONES = { pending: '#6A7BFF', success: '#2E9E6B', danger: '#D94A6B', warning: '#D98E2B' };

function StatusBadge({ status }: { status: number }) {
  const { label, tone } = WITHDRAW_STATUS_META[status] ?? UNKNOWN;
  return (
    <View style={[styles.badge, { backgroundColor: TONES[tone] }]}>
      <Text style={styles.badgeText}>{label}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  record: { gap: 8 },
  fill: { flex: 1 },
  right: { textAlign: 'right' },
  label: { color: Dark.skin.muted },
  amount: { fontSize: 17, fontWeight: '900' },
  remark: { color: '#F3B8C6' },
  badge: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: 11 },
  badgeText: { ...TEXT.caption, color: '#FFFFFF', fontWeight: '700' },
});
