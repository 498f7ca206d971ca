import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

import { Text } from '@/ui/text';

import { getScheduleScoreFontSize } from '../schedule';

const SMALLEST = 10;

type MatchScoreProps = {
  text: string;
  /** Of its letters, where they have room. */
  size: number;
  /** Of its place between the sides; left out, the text takes what it needs. */
  width?: number;
  /** Its colour and its line. */
  style?: StyleProp<TextStyle>;
};

/** A long score is written smaller. Where a font draws it wider than reckoned, the sides give way: no digit is cut. */
export function MatchScore({ text, size, width, style }: MatchScoreProps) {
  const fontSize = width ? Math.max(SMALLEST, getScheduleScoreFontSize(text, size, width)) : size;
  return (
    <Text numberOfLines={1} style={[styles.score, { minWidth: width, fontSize }, style]}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  score: { flexShrink: 0, fontWeight: '900', fontVariant: ['tabular-nums'], textAlign: 'center' },
});
