/*
 * Puts lottery prizes into words and icons, and lists them in a card that explains each one.
 * `prizeOffer` and `PrizeIcon` are shared with the wheel, so a prize reads and looks alike in both
 * places. The list adds the prize's own description to the offer.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { CouponIcon } from '@/ui/controls/coupon-icon';
import { Text } from '@/ui/text';

import {
  PLATFORM_ACTIVITY_COLORS as COLORS,
  PLATFORM_PRIZE_ICONS,
  type PlatformPrizeType,
} from '../activity/constants';
import { type PlatformLotteryPrize, platformPrizeDescription } from '../activity/prizes';
import { Activity, look } from './kit';

/** What a prize is, said before anybody has won or missed it. */
export const prizeOffer = (prize: PlatformLotteryPrize) =>
  prize.prize_type === 'thanks' ? '谢谢参与' : platformPrizeDescription(prize).replace('，已发放至背包', '');

/**
 * Coupons have a size of their own, as their icon is drawn by another component: the list asks for
 * 22 and 32.
 */
type PrizeIconProps = { type: PlatformPrizeType; size: number; couponSize: number; color: string };

export function PrizeIcon({ type, size, couponSize, color }: PrizeIconProps) {
  // The coupon icon takes no colour, so `color` has no effect for this type.
  if (type === 'registration_coupon') return <CouponIcon scene="tournament_registration" size={couponSize} />;
  return <MaterialCommunityIcons name={PLATFORM_PRIZE_ICONS[type]} size={size} color={color} />;
}

/**
 * Rows are keyed by position and keep the order given. An empty description is filtered out before
 * joining, so no stray " · " trails the offer.
 */
export function PrizeList({ prizes }: { prizes: PlatformLotteryPrize[] }) {
  return (
    <Activity.Card title="奖品说明" style={styles.card}>
      {prizes.map((prize, index) => (
        <View key={index} style={[styles.row, index > 0 && styles.ruled]}>
          <View style={styles.icon}>
            <PrizeIcon type={prize.prize_type} size={22} couponSize={32} color={COLORS.purple} />
          </View>
          <View style={look.fill}>
            <Text style={look.strong}>{prize.title}</Text>
            <Text style={look.muted}>{[prizeOffer(prize), prize.description].filter(Boolean).join(' · ')}</Text>
          </View>
        </View>
      ))}
    </Activity.Card>
  );
}

/**
 * The card's `gap` is 0 because the rows bring their own padding; a gap would push the dividing
 * lines off centre.
 */
const styles = StyleSheet.create({
  card: { gap: 0, paddingBottom: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12 },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: COLORS.border },
  icon: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: COLORS.lavender,
  },
});
