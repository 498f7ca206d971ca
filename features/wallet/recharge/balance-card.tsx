import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { FittedText } from '@/ui/fitted-text';
import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { TIER_PICTURES } from './plan-card';

export function BalanceCard({ balanceText }: { balanceText: string }) {
  return (
    <LinearGradient colors={['#E2D6FF', '#FFE3F1']} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.card}>
      <View style={styles.texts}>
        <Text style={styles.label}>我的钻石</Text>
        <View style={styles.balanceRow}>
          {balanceText !== '' && (
            <>
              <Image accessibilityLabel="" source={TIER_PICTURES[0]} contentFit="contain" style={styles.diamond} />
              <FittedText testID="diamond-balance" minimumFontScale={0.72} style={styles.balance}>
                {balanceText}
              </FittedText>
            </>
          )}
        </View>
        <Press accessibilityLabel="钻石明细" style={styles.log} onPress={() => openRoute('/home/diamond-detail')}>
          <View style={styles.pill}>
            <Text style={styles.pillLabel}>钻石明细</Text>
            <MaterialCommunityIcons name="chevron-right" size={16} color={HOME_COLORS.primary} />
          </View>
        </Press>
      </View>
      <Image
        accessibilityLabel=""
        source={require('@/assets/images/recharge/treasure.png')}
        contentFit="contain"
        style={styles.treasure}
      />
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 18,
    paddingRight: 8,
    borderWidth: 1.5,
    borderColor: HOME_COLORS.border,
    borderRadius: 22,
  },
  texts: { flexGrow: 1, flexShrink: 1, paddingVertical: 8 },
  label: { ...TEXT.small, color: HOME_COLORS.secondary, fontWeight: '700' },
  balanceRow: { minHeight: 40, flexDirection: 'row', alignItems: 'center' },
  diamond: { width: 36, height: 30, marginLeft: -6 },
  balance: { flexShrink: 1, color: HOME_COLORS.text, fontSize: 28, fontWeight: '900' },
  // As high as a finger, around a pill that isn't.
  log: { alignSelf: 'flex-start', marginVertical: -9, paddingVertical: 9 },
  pill: {
    minHeight: 26,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 12,
    paddingRight: 6,
    borderRadius: 13,
    backgroundColor: 'rgba(255, 255, 255, 0.8)',
  },
  pillLabel: { ...TEXT.note, color: HOME_COLORS.primary, fontWeight: '700' },
  // Gives way to a long balance.
  treasure: { flexShrink: 99, width: 120, height: 100 },
});
