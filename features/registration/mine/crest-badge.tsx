import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';

type CrestBadgeProps = {
  /** The colours run from top to bottom. */
  item: { colors: readonly [string, string, ...string[]]; mark: string };
  size: number;
  textSize: number;
};

const LINE_HEIGHT = 1.15;
const SMALLEST = 7;

/**
 * A browser shrinks no text by itself, so the size follows from the length: two lines of square characters. What
 * would be too small to read is cut instead.
 */
function fittingSize(mark: string, room: number, largest: number) {
  const length = Array.from(mark).length;
  const inOneLine = room / length;
  const inTwoLines = Math.min(room / Math.ceil(length / 2), room / 2 / LINE_HEIGHT);
  return Math.max(SMALLEST, Math.floor(Math.min(largest, Math.max(inOneLine, inTwoLines))));
}

/** A diamond that stands for a tournament or a team without a logo. */
export function CrestBadge({ item, size, textSize }: CrestBadgeProps) {
  const inner = size - 17;
  const fontSize = fittingSize(item.mark, inner - 4, textSize);
  return (
    <View style={[styles.centre, { width: size, height: size }]}>
      <LinearGradient colors={item.colors} style={[styles.diamond, { borderRadius: size * 0.38 }]} />
      <View style={[styles.centre, styles.inner, { width: inner, height: inner }]}>
        <Text
          allowFontScaling={false}
          numberOfLines={2}
          style={[styles.mark, { fontSize, lineHeight: fontSize * LINE_HEIGHT }]}
        >
          {item.mark}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  centre: { alignItems: 'center', justifyContent: 'center' },
  diamond: { position: 'absolute', inset: 0, transform: [{ rotate: '45deg' }] },
  inner: {
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.35)',
    borderRadius: 10,
    backgroundColor: 'rgba(5, 8, 23, 0.45)',
  },
  mark: { color: '#FFFFFF', fontWeight: '900', textAlign: 'center' },
});
