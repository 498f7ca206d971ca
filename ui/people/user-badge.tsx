import { Image, type ImageContentFit, type ImageStyle } from 'expo-image';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '../text';

export const USER_BADGE_METRICS = Object.freeze({
  compact: Object.freeze({ height: 24, maxWidth: 48, gap: 3, fallbackFontSize: 9 }),
  normal: Object.freeze({ height: 29, maxWidth: 58, gap: 4, fallbackFontSize: 10 }),
  large: Object.freeze({ height: 39, maxWidth: 78, gap: 6, fallbackFontSize: 12 }),
});

export type UserBadgeSize = keyof typeof USER_BADGE_METRICS;

type UserBadgeProps = {
  source?: string | { uri?: string };
  /** Shown without a picture, or when it can't be had. */
  fallbackText?: string;
  accessibilityLabel?: string;
  size?: UserBadgeSize;
  /** Width over height. */
  aspectRatio?: number;
  contentFit?: ImageContentFit;
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
};

export function UserBadge({ source, ...badge }: UserBadgeProps) {
  const uri = typeof source === 'string' ? source : source?.uri;
  return uri || badge.fallbackText ? <Badge key={uri} uri={uri} {...badge} /> : null;
}

type BadgeProps = Omit<UserBadgeProps, 'source'> & { uri?: string };

function Badge({
  uri,
  fallbackText = '',
  accessibilityLabel,
  size = 'compact',
  aspectRatio = 1,
  contentFit = 'contain',
  style,
  imageStyle,
}: BadgeProps) {
  const [failed, setFailed] = useState(false);
  const { height, maxWidth, fallbackFontSize } = USER_BADGE_METRICS[size] ?? USER_BADGE_METRICS.compact;
  const aspect = Number.isFinite(aspectRatio) && aspectRatio > 0 ? aspectRatio : 1;
  const width = Math.min(maxWidth, Math.round(height * aspect));
  const showsPicture = !!uri && !failed;
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={accessibilityLabel || fallbackText}
      style={[styles.box, { height }, showsPicture ? { width } : { minWidth: width, maxWidth }, style]}
    >
      {showsPicture && (
        <Image
          accessibilityLabel=""
          accessible={false}
          source={uri}
          contentFit={contentFit}
          style={[styles.picture, imageStyle]}
          onError={() => setFailed(true)}
        />
      )}
      {!showsPicture && fallbackText !== '' && (
        <Text numberOfLines={1} style={[styles.text, { fontSize: fallbackFontSize }]}>
          {fallbackText}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flexShrink: 0, alignItems: 'center', justifyContent: 'center', overflow: 'visible' },
  picture: { width: '100%', height: '100%' },
  // On a plate of its own, since names stand on light pages too.
  text: {
    maxWidth: '100%',
    paddingHorizontal: 5,
    paddingVertical: 2,
    borderRadius: 8,
    overflow: 'hidden',
    color: '#E7DEFF',
    backgroundColor: '#5F3DC4',
    fontWeight: '600',
  },
});
