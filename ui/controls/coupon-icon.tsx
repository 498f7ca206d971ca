import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { TournamentColors } from '../tokens';

type CouponIconProps = {
  /** As the service names it: all but "tournament_registration" are general coupons. */
  scene?: string;
  size?: number;
};

export function CouponIcon({ scene = 'general', size = 32 }: CouponIconProps) {
  const forTournament = scene === 'tournament_registration';
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={forTournament ? '赛事报名专用抵用券' : '通用抵用券'}
      style={[styles.icon, { width: size, height: size }]}
    >
      <Image
        accessibilityLabel=""
        accessible={false}
        source={
          forTournament ? require('@/assets/images/coupon-tournament.png') : require('@/assets/images/coupon.png')
        }
        contentFit="contain"
        style={StyleSheet.absoluteFill}
      />
      {forTournament && <TrophyBadge diameter={Math.max(13, Math.round(size * 0.45))} />}
    </View>
  );
}

function TrophyBadge({ diameter }: { diameter: number }) {
  return (
    <View style={[styles.badge, { width: diameter, height: diameter, borderRadius: diameter / 2 }]}>
      <MaterialCommunityIcons name="trophy" size={Math.round(diameter * 0.7)} color="#C97A10" />
    </View>
  );
}

const styles = StyleSheet.create({
  icon: { flexShrink: 0 },
  badge: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#FFE9B0',
    borderWidth: 1.5,
    borderColor: TournamentColors.surface,
  },
});
