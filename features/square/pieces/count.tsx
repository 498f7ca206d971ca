import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';

import { SquareColors, squareStyles } from './look';
import { Press } from './press';

type CountProps = {
  glyph: MaterialIconName;
  text: string;
  color?: string;
  /** With these two it is a button. */
  label?: string;
  onPress?: () => void;
};

/** A glyph and its number: views, comments, likes. */
export function Count({ glyph, text, color = SquareColors.muted, label, onPress }: CountProps) {
  const face = (
    <>
      <MaterialCommunityIcons name={glyph} size={17} color={color} />
      <Text style={[squareStyles.small, { color }]}>{text}</Text>
    </>
  );
  if (!onPress) return <View style={styles.count}>{face}</View>;
  return (
    <Press accessibilityLabel={label} hitSlop={8} style={styles.count} onPress={onPress}>
      {face}
    </Press>
  );
}

type LikeCountProps = Omit<CountProps, 'glyph'> & { isLiked: boolean; likedColor?: string };

export function LikeCount({ isLiked, likedColor = SquareColors.liked, color, ...rest }: LikeCountProps) {
  return <Count glyph={isLiked ? 'thumb-up' : 'thumb-up-outline'} color={isLiked ? likedColor : color} {...rest} />;
}

const styles = StyleSheet.create({
  count: { minHeight: 30, flexDirection: 'row', alignItems: 'center', gap: 4 },
});
