/*
 * Draws a glyph beside a number, as plain content or as a button depending on whether onPress is
 * given. LikeCount is a Count whose glyph and colour follow from isLiked.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { SquareColors, squareStyles } from './look';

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
  // Shared by both forms, so they look alike and differ just in the press handling and the touch
  // area.
  const face = (
    <>
      <MaterialCommunityIcons name={glyph} size={17} color={color} />
      <Text style={[squareStyles.small, { color }]}>{text}</Text>
    </>
  );
  if (!onPress) return <View style={styles.count}>{face}</View>;
  return (
    <Press accessibilityLabel={label} description={text} style={[styles.count, styles.button]} onPress={onPress}>
      {face}
    </Press>
  );
}

/**
 * glyph and color are left out because LikeCount sets them itself, and the remaining props are
 * spread after them.
 */
type LikeCountProps = Omit<CountProps, 'glyph' | 'color'> & { isLiked: boolean; likedColor?: string };

/**
 * An unliked post passes undefined as the colour, which lets Count's muted default apply.
 */
export const LikeCount = ({ isLiked, likedColor = SquareColors.liked, ...rest }: LikeCountProps) => (
  <Count glyph={isLiked ? 'thumb-up' : 'thumb-up-outline'} color={isLiked ? likedColor : undefined} {...rest} />
);

const styles = StyleSheet.create({
  count: { minHeight: 30, flexDirection: 'row', alignItems: 'center', gap: 4 },
  // As high as a finger, without moving the row.
  button: { margin: -7, padding: 7 },
});
