import Ionicons from '@expo/vector-icons/Ionicons';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { errorText } from '@/core/errors';
import { Home } from '@/ui/kits';
import { AppDialog } from '@/ui/overlay/dialog';
import { PAGE_WIDE_BREAKPOINT } from '@/ui/page/page-metrics';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, TournamentColors } from '@/ui/tokens';

import { BalanceCard } from './balance-card';
import { DiamondPage, LoadingCard } from './diamond-page';
import { PlanCard, TIER_PICTURES } from './plan-card';
import { readRechargeSubmitLabel } from './texts';
import { useRecharge, useTiers } from './use-recharge';

const MESSAGE_COLORS = { error: '#DC2F3C', info: HOME_COLORS.primary, warning: '#B7720C' };

export function RechargeScreen() {
  const { bottom } = useSafeAreaInsets();
  const isWide = useWindowDimensions().width >= PAGE_WIDE_BREAKPOINT;
  const { balanceText, payPhase, message, isPaid, closeSuccess, pay } = useRecharge();
  const tiers = useTiers();
  const { selectedPlan } = tiers;
  const label = readRechargeSubmitLabel(payPhase, selectedPlan);

  return (
    <DiamondPage
      title="充值钻石"
      rightContent={
        <MaterialCommunityIcons aria-hidden name="receipt-text-outline" size={22} color={HOME_COLORS.secondary} />
      }
    >
      <ResponsiveScreen contentStyle={{ paddingTop: 4, paddingBottom: Math.max(bottom, 16) }}>
        <View style={[styles.column, isWide && styles.wideColumn]}>
          <BalanceCard balanceText={balanceText} />
          <Home.Heading text="充值档位" />
          <Tiers {...tiers} />
          {selectedPlan && (
            <>
              <Home.Heading text="支付方式" />
              <PayMethod />
              {message && (
                <Text accessibilityRole="alert" style={[styles.message, { color: MESSAGE_COLORS[message.type] }]}>
                  {message.text}
                </Text>
              )}
              <Home.Button label={label} busy={payPhase !== 'idle'} onPress={() => pay(selectedPlan)} />
            </>
          )}
        </View>
      </ResponsiveScreen>
      <AppDialog
        visible={!!isPaid}
        variant="light"
        title="充值成功"
        message="钻石已到账"
        icon="check-circle-outline"
        iconBackgroundColor={TournamentColors.success}
        onRequestClose={closeSuccess}
      />
    </DiamondPage>
  );
}

function Tiers({ plans, status, error, selectedPlan, select }: ReturnType<typeof useTiers>) {
  if (plans.length === 0 && (status === 'idle' || status === 'loading')) return <LoadingCard />;
  if (plans.length === 0 && status === 'error') {
    return (
      <Home.Card style={styles.tierError}>
        <Home.ErrorLine text={errorText(error, '充值档位加载失败')} />
      </Home.Card>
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
  <Home.Card style={styles.method}>
    <Ionicons name="logo-wechat" size={24} color="#1FB95B" />
    <Text style={styles.methodLabel}>微信支付</Text>
    <Home.Tick isOn />
  </Home.Card>
);

const styles = StyleSheet.create({
  // So close that a phone with edges shows the button too.
  column: { gap: 8 },
  wideColumn: { width: '100%', maxWidth: 430, alignSelf: 'center' },
  tierError: { alignItems: 'center', paddingVertical: 48 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 8 },
  method: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 9 },
  methodLabel: { ...TEXT.label, flex: 1, color: HOME_COLORS.text, fontWeight: '700' },
  message: { ...TEXT.small, textAlign: 'center' },
});
