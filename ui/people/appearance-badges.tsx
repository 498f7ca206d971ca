import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { getUserAppearanceBadges, normalizeUserAppearance } from './appearance';
import { UserBadge, type UserBadgeSize } from './user-badge';

type UserAppearanceBadgesProps = {
  /** As the service sent it. */
  user: unknown;
  size?: UserBadgeSize;
  maxCount?: number;
  style?: StyleProp<ViewStyle>;
};

export function UserAppearanceBadges({ user, size, maxCount, style }: UserAppearanceBadgesProps) {
  const badges = getUserAppearanceBadges(user, maxCount);
  if (badges.length === 0) return null;
  return (
    <View style={[styles.row, style]}>
      {badges.map(({ image, title }, index) => (
        <UserBadge
          key={index}
          source={image}
          fallbackText={title}
          accessibilityLabel={title || '用户徽章'}
          size={size}
        />
      ))}
    </View>
  );
}

type UserAppearancePendantProps = Pick<UserAppearanceBadgesProps, 'user' | 'size' | 'style'>;

export function UserAppearancePendant({ user, size = 'normal', style }: UserAppearancePendantProps) {
  const { image, title } = normalizeUserAppearance(user).pendant;
  return (
    <UserBadge
      source={image}
      fallbackText={title}
      accessibilityLabel={title || '用户挂饰'}
      size={size}
      aspectRatio={2.2}
      style={[styles.pendant, style]}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 3 },
  pendant: { opacity: 0.96 },
});
