import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View } from 'react-native';

import { COMPANION_COLORS as COLORS, DARK_CARD } from '@/features/companions/colors';
import { FittedText } from '@/ui/fitted-text';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';

const COIN = require('@/assets/images/coin.png');

type MoneyCardProps = { balance: string; total: string; frozen: string };

export function MoneyCard({ balance, total, frozen }: MoneyCardProps) {
  return (
    <LinearGradient colors={['#2B1A6B', '#141A44']} style={styles.card}>
      <View style={styles.top}>
        <View style={styles.wide}>
          <View style={styles.line}>
            <Text style={styles.label}>可提现Talvo币</Text>
            <Ionicons name="help-circle-outline" size={14} color={COLORS.muted} />
          </View>
          <View style={styles.line}>
            <FittedText style={styles.balance}>{balance}</FittedText>
            <Image accessibilityLabel="" source={COIN} style={styles.smallCoin} />
          </View>
        </View>
        <Image accessibilityLabel="" source={COIN} style={styles.largeCoin} />
      </View>
      <View style={styles.figures}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="查看收益明细"
          style={({ pressed }) => [styles.figure, pressed && styles.pressed]}
          onPress={() => openRoute({ pathname: '/me/invite-recharge-rewards', params: { type: 4, title: '收益明细' } })}
        >
          <Figure label="累计收益" amount={total} />
        </Pressable>
        <View style={[styles.figure, styles.second]}>
          <Figure label="冻结中" amount={frozen} />
        </View>
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="提现"
        style={({ pressed }) => pressed && styles.pressed}
        onPress={() => openRoute('/me/withdraw')}
      >
        <LinearGradient colors={COLORS.violet} start={[0, 0]} end={[1, 0]} style={styles.withdraw}>
          <Text style={styles.withdrawLabel}>提现</Text>
          <Ionicons name="chevron-forward" size={16} color="#FFFFFF" />
        </LinearGradient>
      </Pressable>
      <QuickActions />
    </LinearGradient>
  );
}

const Figure = ({ label, amount }: { label: string; amount: string }) => (
  <>
    <Text style={styles.label}>{label}</Text>
    <Text style={styles.amount}>{amount}</Text>
  </>
);

const QUICK_ACTIONS = [
  {
    label: '服务订单',
    spoken: '我的服务订单，查看全部订单',
    icon: 'receipt-outline',
    href: { pathname: '/home/my-order', params: { type: 2 } },
  },
  { label: '公会大厅', spoken: '公会大厅，查看公会信息', icon: 'shield-outline', href: '/home/guild' },
] as const;

/** At the foot of the income card, or a card of their own where that is hidden. */
export const QuickActions = ({ standsAlone = false }) => (
  <View style={[styles.actions, standsAlone && styles.card]}>
    {QUICK_ACTIONS.map(({ label, spoken, icon, href }, index) => (
      <Pressable
        key={label}
        accessibilityRole="button"
        accessibilityLabel={spoken}
        style={({ pressed }) => [styles.action, index > 0 && styles.second, pressed && styles.pressed]}
        onPress={() => openRoute(href)}
      >
        <View style={styles.badge}>
          <Ionicons name={icon} size={18} color={COLORS.accent} />
        </View>
        <Text style={styles.actionLabel}>{label}</Text>
      </Pressable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  card: { ...DARK_CARD, gap: 16, padding: 16 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  wide: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { color: COLORS.secondary, fontSize: 13, lineHeight: 18 },
  balance: { flexShrink: 1, minHeight: 44, color: COLORS.text, fontSize: 36, lineHeight: 44, fontWeight: '900' },
  smallCoin: { width: 20, height: 20 },
  largeCoin: { width: 76, height: 76 },
  figures: { flexDirection: 'row', paddingTop: 14, borderTopWidth: 1, borderColor: COLORS.border },
  figure: { flex: 1, alignItems: 'center', gap: 2 },
  second: { borderLeftWidth: 1, borderColor: COLORS.border },
  amount: { minHeight: 24, color: COLORS.text, fontSize: 18, lineHeight: 24, fontWeight: '800' },
  withdraw: { height: 46, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', borderRadius: 23 },
  withdrawLabel: { color: '#FFFFFF', fontSize: 16, lineHeight: 22, fontWeight: '800' },
  actions: { flexDirection: 'row' },
  action: { flex: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  badge: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: COLORS.accentWash,
  },
  actionLabel: { color: COLORS.text, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  pressed: { opacity: 0.8 },
});
