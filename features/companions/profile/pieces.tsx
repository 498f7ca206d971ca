import { StyleSheet, View } from 'react-native';

import { texts } from '@/features/orders/texts';
import { FittedText } from '@/ui/fitted-text';
import { Dark } from '@/ui/kits';
import { Text } from '@/ui/text';

export const Tag = ({ text, size = 'micro' }: { text: string; size?: 'micro' | 'caption' }) => (
  <Text numberOfLines={1} style={[texts[size], styles.tag]}>
    {text}
  </Text>
);

type CountsProps = { counts: { label: string; value: string }[]; compact?: boolean };

/** Numbers side by side, each above what it counts. */
export const Counts = ({ counts, compact }: CountsProps) => (
  <Dark.Card style={[styles.counts, compact && styles.compact]}>
    {counts.map(({ label, value }) => (
      <View key={label} style={styles.count}>
        <FittedText minimumFontScale={0.72} style={texts.emphasis}>
          {value}
        </FittedText>
        <Text style={texts.support}>{label}</Text>
      </View>
    ))}
  </Dark.Card>
);

const styles = StyleSheet.create({
  tag: {
    flexShrink: 1,
    paddingVertical: 2,
    paddingHorizontal: 7,
    borderRadius: 9,
    backgroundColor: Dark.skin.soft,
    color: Dark.skin.onSoft,
  },
  counts: { flexDirection: 'row', gap: 16 },
  compact: { gap: 6, padding: 10 },
  count: { flex: 1, alignItems: 'center' },
});
