import { StyleSheet, View } from 'react-native';

import { FittedText } from '@/ui/fitted-text';
import { Text } from '@/ui/text';

import { COMPANION_COLORS, DARK_CARD } from '../colors';
import { texts } from './text-styles';

export const Tag = ({ text, size = 'micro' }: { text: string; size?: 'micro' | 'caption' }) => (
  <Text numberOfLines={1} style={[texts[size], styles.tag]}>
    {text}
  </Text>
);

type CountsProps = { counts: { label: string; value: string }[]; compact?: boolean };

/** Numbers side by side, each above what it counts. */
export const Counts = ({ counts, compact }: CountsProps) => (
  <View style={[styles.counts, compact && styles.compact]}>
    {counts.map(({ label, value }) => (
      <View key={label} style={styles.count}>
        <FittedText minimumFontScale={0.72} style={texts.emphasis}>
          {value}
        </FittedText>
        <Text style={texts.support}>{label}</Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  tag: {
    flexShrink: 1,
    paddingVertical: 2,
    paddingHorizontal: 7,
    borderRadius: 9,
    backgroundColor: COMPANION_COLORS.accentWash,
    color: '#D5BBFF',
  },
  counts: { ...DARK_CARD, flexDirection: 'row', gap: 16, padding: 16 },
  compact: { gap: 6, padding: 10 },
  count: { flex: 1, alignItems: 'center' },
});
