import Ionicons from '@expo/vector-icons/Ionicons';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { ActivityIndicator, Pressable, StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { errorText } from '@/core/errors';
import { AppDialog } from '@/ui/overlay/dialog';
import { PAGE_WIDE_BREAKPOINT } from '@/ui/page/page-metrics';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';
import { HOME_COLORS, TournamentColors } from '@/ui/tokens';

import { BalanceCard } from './balance-card';
import { DiamondPage, LoadingCard, diamondStyles } from './diamond-page';
import { PlanCard, TIER_PICTURES } from './plan-card';
import { readRechargeSubmitLabel } from './texts';
import { useRecharge, useTiers } from './use-recharge';

const MESSAGE_COLORS = { error: '#DC2F3C', info: HOME_COLORS.primary, warning: '#B7720C' };

export function RechargeScreen() {
  const { bottom } = useSafeAreaInsets();
  const isWide = useWindowDimensions().width >= PAGE_WIDE_BREAKPOINT;
  const { balanceText, payPhase, message, isSuccessShown, recharge, pay } = useRecharge();
  const tiers = useTiers();
  const { selectedPlan } = tiers;

  return (
    <DiamondPage
      title="充值钻石"
      rightContent={
        <MaterialCommunityIcons aria-hidden name="receipt-text-outline" size={22} color={HOME_COLORS.secondary} />
      }
    >
      <ResponsiveScreen contentStyle={{ paddingTop: 4, paddingBottom: bottom + 16 }}>
        <View style={isWide && styles.wideColumn}>
          <BalanceCard balanceText={balanceText} />
          <SectionTitle title="充值档位" />
          <Tiers {...tiers} />
          {selectedPlan && (
            <>
              <SectionTitle title="支付方式" />
              <PayMethod />
              {message && (
                <Text accessibilityRole="alert" style={[styles.message, { color: MESSAGE_COLORS[message.type] }]}>
                  {message.text}
                </Text>
              )}
              <PayButton
                label={readRechargeSubmitLabel(payPhase, selectedPlan)}
                paying={payPhase !== 'idle'}
                onPress={() => pay(selectedPlan.id)}
              />
            </>
          )}
        </View>
      </ResponsiveScreen>
      <AppDialog
        visible={isSuccessShown}
        variant="light"
        title="充值成功"
        message="钻石已到账"
        icon="check-circle-outline"
        iconBackgroundColor={TournamentColors.success}
        onRequestClose={recharge.closeSuccess}
      />
    </DiamondPage>
  );
}

const SectionTitle = ({ title }: { title: string }) => (
  <Text accessibilityRole="header" style={styles.sectionTitle}>
    {title}
  </Text>
);

function Tiers({ plans, status, error, selectedPlan, select }: ReturnType<typeof useTiers>) {
  if (plans.length === 0 && (status === 'idle' || status === 'loading')) return <LoadingCard />;
  if (plans.length === 0 && status === 'error') {
    return (
      <View style={diamondStyles.card}>
        <Text accessibilityRole="alert" style={styles.tierError}>
          {errorText(error, '充值档位加载失败')}
        </Text>
      </View>
    );
  }
  return (
    <View accessibilityRole="radiogroup" style={styles.grid}>
      {plans.map((plan, index) => (
        <PlanCard
          key={plan.id}
          item={plan}
          active={plan === selectedPlan}
          artwork={TIER_PICTURES[index % TIER_PICTURES.length]!}
          onPress={() => select(plan.id)}
        />
      ))}
    </View>
  );
}

const PayMethod = () => (
  <View style={[diamondStyles.card, styles.method]}>
    <Ionicons name="logo-wechat" size={24} color="#1FB95B" />
    <Text style={styles.methodLabel}>微信支付</Text>
    <MaterialCommunityIcons name="check-circle" size={22} color={HOME_COLORS.primary} />
  </View>
);

function PayButton({ label, paying, onPress }: { label: string; paying: boolean; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      disabled={paying}
      style={({ pressed }) => [styles.pay, pressed && diamondStyles.pressed, paying && styles.disabled]}
      onPress={onPress}
    >
      {paying && <ActivityIndicator size="small" color="#FFFFFF" />}
      <Text style={styles.payLabel}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  wideColumn: { width: '100%', maxWidth: 430, alignSelf: 'center' },
  sectionTitle: {
    marginTop: 14,
    marginBottom: 8,
    color: HOME_COLORS.text,
    fontSize: 16,
    lineHeight: 22,
    fontWeight: '900',
  },
  tierError: {
    paddingVertical: 48,
    paddingHorizontal: 24,
    color: MESSAGE_COLORS.error,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  method: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 16 },
  methodLabel: { flex: 1, color: HOME_COLORS.text, fontSize: 15, lineHeight: 20, fontWeight: '700' },
  message: { marginTop: 10, fontSize: 13, lineHeight: 18, textAlign: 'center' },
  pay: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    marginTop: 12,
    borderRadius: 25,
    backgroundColor: HOME_COLORS.primary,
  },
  payLabel: { color: '#FFFFFF', fontSize: 16, lineHeight: 22, fontWeight: '900' },
  disabled: { opacity: 0.48 },
});
