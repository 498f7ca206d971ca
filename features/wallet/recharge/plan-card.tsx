import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { formatAmount } from '@/core/amount';
import type { CataloguePlan } from '@/core/commerce/recharge-catalogue';
import { FittedText } from '@/ui/fitted-text';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, TournamentShadow } from '@/ui/tokens';

import { readPriceLabel } from './texts';

export const TIER_PICTURES: number[] = [
  require('@/assets/images/recharge/small-diamond.png'),
  require('@/assets/images/recharge/small-chest.png'),
  require('@/assets/images/recharge/large-chest.png'),
  require('@/assets/images/recharge/large-diamond.png'),
];

const PINK = '#CC3379';

type PlanCardProps = { item: CataloguePlan; active: boolean; artwork: number; onPress: () => void };

export function PlanCard({ item, active, artwork, onPress }: PlanCardProps) {
  return (
    <Press
      accessibilityRole="radio"
      aria-checked={active}
      style={[styles.card, active && styles.active]}
      onPress={onPress}
    >
      {item.bonus > 0 && <Text style={styles.ribbon}>首充双倍</Text>}
      <Image accessibilityLabel="" source={artwork} contentFit="contain" style={styles.artwork} />
      <FittedText style={styles.diamonds}>
        {formatAmount(item.diamonds)}
        <Text style={styles.unit}> 钻石</Text>
      </FittedText>
      <View style={styles.bonusPlace}>
        {item.bonus > 0 && <FittedText style={styles.bonus}>{`首充得 ${formatAmount(item.bonus)}`}</FittedText>}
      </View>
      <Text numberOfLines={1} style={[styles.price, active && styles.activePrice]}>
        {readPriceLabel(item)}
      </Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '48%',
    alignItems: 'center',
    paddingTop: 4,
    paddingBottom: 8,
    paddingHorizontal: 12,
    borderWidth: 2,
    borderColor: HOME_COLORS.border,
    borderRadius: 18,
    backgroundColor: HOME_COLORS.surface,
    ...TournamentShadow,
  },
  active: { borderColor: PINK, backgroundColor: '#FFF7FB' },
  ribbon: {
    ...TEXT.tiny,
    position: 'absolute',
    top: -2,
    left: -2,
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderTopLeftRadius: 18,
    borderBottomRightRadius: 12,
    overflow: 'hidden',
    backgroundColor: PINK,
    color: '#FFFFFF',
    fontWeight: '800',
  },
  artwork: { width: 54, height: 44 },
  diamonds: { color: HOME_COLORS.text, fontSize: 19, lineHeight: 24, fontWeight: '900' },
  unit: { color: HOME_COLORS.secondary, fontSize: 12, fontWeight: '600' },
  // Kept without a bonus too, so that the prices of a row stand on one line.
  bonusPlace: { minHeight: 21, maxWidth: '100%' },
  bonus: {
    ...TEXT.caption,
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: '#FFF1DA',
    color: '#9A5A09',
    fontWeight: '700',
  },
  price: {
    ...TEXT.body,
    alignSelf: 'stretch',
    paddingVertical: 3,
    borderRadius: 13,
    overflow: 'hidden',
    backgroundColor: '#F1EAFF',
    color: HOME_COLORS.primary,
    fontWeight: '800',
    textAlign: 'center',
  },
  activePrice: { backgroundColor: PINK, color: '#FFFFFF' },
});
