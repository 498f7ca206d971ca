import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Light } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { look } from '../kit/look';
import { paymentStateText } from '../kit/personal-texts';
import { SIGNUP_STATUS } from '../personal-records';
import type { SignupViewProps } from './signup-page';
import { isLocked, isRegistered, withdrawable } from './signup-state';

const { skin } = Light;

export function LatestRegistrationCard({ page, state }: SignupViewProps) {
  const latest = state.quote?.latest_registration;
  if (!latest) return null;
  const isRejected = latest.status === SIGNUP_STATUS.rejected;
  const disabled = isLocked(state);

  return (
    <Light.Card style={[styles.card, isRejected && look.rejected]}>
      <View style={styles.head}>
        <View style={look.grow}>
          <Text style={look.strong}>{latest.status_text}</Text>
          <Text style={look.muted}>
            {isRegistered(state) ? '报名信息已提交，可在详情中查看审核进度' : '上次报名记录'}
          </Text>
        </View>
        <Light.Tag text={latest.payment ? paymentStateText(latest.payment) : '历史免费'} />
      </View>
      {isRejected && <Light.ErrorLine text={latest.audit_remark || '审核未通过，具体原因请查看报名详情'} />}
      <View style={styles.actions}>
        <Press accessibilityLabel="查看报名详情" disabled={disabled} style={styles.action} onPress={page.openDetail}>
          <Text style={styles.label}>查看报名详情</Text>
          <Ionicons name="chevron-forward" size={15} color={skin.onSoft} />
        </Press>
        {withdrawable(state.quote) && (
          <Press disabled={disabled} style={styles.action} onPress={page.openWithdraw}>
            <Text style={[styles.label, styles.withdraw]}>撤回报名</Text>
          </Press>
        )}
      </View>
    </Light.Card>
  );
}

const styles = StyleSheet.create({
  card: { paddingBottom: 2 },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  actions: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    borderTopWidth: 1,
    borderTopColor: skin.line,
  },
  action: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 2 },
  label: { ...TEXT.body, color: skin.onSoft, fontWeight: '700' },
  withdraw: { color: skin.danger },
});
