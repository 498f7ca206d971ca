import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, View } from 'react-native';

import { LightCard } from '@/ui/page/light-card';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { cardStyles } from '../kit/registration-page';
import { SIGNUP_STATUS } from '../personal-records';
import { paymentStateText } from '../personal-texts';
import type { SignupViewProps } from './signup-page';
import { isLocked, isRegistered, withdrawable } from './signup-state';

export function LatestRegistrationCard({ page, state }: SignupViewProps) {
  const latest = state.quote?.latest_registration;
  if (!latest) return null;
  const isRejected = latest.status === SIGNUP_STATUS.rejected;
  const disabled = isLocked(state);
  const action = {
    accessibilityRole: 'button',
    disabled,
    style: ({ pressed }: { pressed: boolean }) => [styles.action, (pressed || disabled) && styles.dimmed],
  } as const;

  return (
    <LightCard style={[styles.card, isRejected && cardStyles.rejected]}>
      <View style={styles.head}>
        <View style={styles.status}>
          <Text style={cardStyles.heading}>{latest.status_text}</Text>
          <Text style={cardStyles.muted}>
            {isRegistered(state) ? '报名信息已提交，可在详情中查看审核进度' : '上次报名记录'}
          </Text>
        </View>
        <Text style={cardStyles.badge}>{latest.payment ? paymentStateText(latest.payment) : '历史免费'}</Text>
      </View>
      {isRejected && (
        <Text style={cardStyles.danger}>{latest.audit_remark || '审核未通过，具体原因请查看报名详情'}</Text>
      )}
      <View style={styles.actions}>
        <Pressable {...action} accessibilityLabel="查看报名详情" onPress={page.openDetail}>
          <Text style={styles.label}>查看报名详情</Text>
          <Ionicons name="chevron-forward" size={15} color={TournamentColors.accent} />
        </Pressable>
        {withdrawable(state.quote) && (
          <Pressable {...action} onPress={page.openWithdraw}>
            <Text style={[styles.label, styles.withdraw]}>撤回报名</Text>
          </Pressable>
        )}
      </View>
    </LightCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10, paddingBottom: 2 },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  status: { flex: 1, minWidth: 0, gap: 2 },
  actions: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    borderTopWidth: 1,
    borderTopColor: TournamentColors.line,
  },
  action: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 2 },
  dimmed: { opacity: 0.5 },
  label: { color: TournamentColors.accent, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  withdraw: { color: TournamentColors.danger },
});
