import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { FittedText } from '@/ui/fitted-text';
import { Dark } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { texts } from '../texts';

const COIN = require('@/assets/images/coin.png');

type MoneyCardProps = { balance: string; total: string; frozen: string };

export const MoneyCard = ({ balance, total, frozen }: MoneyCardProps) => (
  <LinearGradient colors={['#2B1A6B', '#141A44']} style={styles.card}>
    <View style={styles.top}>
      <View style={styles.wide}>
        <View style={styles.line}>
          <Text style={texts.label}>可提现Talvo币</Text>
          <Ionicons name="help-circle-outline" size={14} color={Dark.skin.muted} />
        </View>
        <View style={styles.line}>
          <FittedText style={styles.balance}>{balance}</FittedText>
          <Image accessibilityLabel="" source={COIN} style={styles.smallCoin} />
        </View>
      </View>
      <Image accessibilityLabel="" source={COIN} style={styles.largeCoin} />
    </View>
    <View style={styles.figures}>
      <Press
        accessibilityLabel="查看收益明细"
        style={styles.figure}
        onPress={() => openRoute({ pathname: '/me/invite-recharge-rewards', params: { type: 4, title: '收益明细' } })}
      >
        <Figure label="累计收益" amount={total} />
      </Press>
      <View style={[styles.figure, styles.second]}>
        <Figure label="冻结中" amount={frozen} />
      </View>
    </View>
    <Dark.Button label="提现 ›" accessibilityLabel="提现" onPress={() => openRoute('/me/withdraw')} />
    <QuickActions />
  </LinearGradient>
);

const Figure = ({ label, amount }: { label: string; amount: string }) => (
  <>
    <Text style={texts.label}>{label}</Text>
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

/** At the foot of the income card, or in a card of their own where that is hidden. */
export const QuickActions = () => (
  <View style={styles.line}>
    {QUICK_ACTIONS.map(({ label, spoken, icon, href }, index) => (
      <Press
        key={label}
        accessibilityLabel={spoken}
        style={[styles.action, index > 0 && styles.second]}
        onPress={() => openRoute(href)}
      >
        <View style={styles.badge}>
          <Ionicons name={icon} size={18} color={Dark.skin.onSoft} />
        </View>
        <Text style={texts.body}>{label}</Text>
      </Press>
    ))}
  </View>
);

const { text, line, soft } = Dark.skin;

const styles = StyleSheet.create({
  card: { gap: 16, padding: 16, borderWidth: 1, borderColor: line, borderRadius: 16 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  wide: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  balance: { flexShrink: 1, minHeight: 44, color: text, fontSize: 36, lineHeight: 44, fontWeight: '900' },
  smallCoin: { width: 20, height: 20 },
  largeCoin: { width: 76, height: 76 },
  figures: { flexDirection: 'row', paddingTop: 14, borderTopWidth: 1, borderColor: line },
  figure: { flex: 1, alignItems: 'center', gap: 2 },
  second: { borderLeftWidth: 1, borderColor: line },
  amount: { ...TEXT.heading, minHeight: 24, color: text, fontWeight: '800' },
  action: { flex: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  badge: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: soft,
  },
});
