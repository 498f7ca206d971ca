import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '../text';
import { TournamentColors, TournamentShadow } from '../tokens';

type LightCardProps = {
  title?: string;
  /** At the right of the title. */
  note?: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function LightCard({ title, note, style, children }: LightCardProps) {
  return (
    <View style={[lightCardStyles.card, style]}>
      {!!title && <LightCardTitle title={title} note={note} />}
      {children}
    </View>
  );
}

export function LightCardTitle({ title, note }: { title: string; note?: string }) {
  return (
    <View style={styles.head}>
      <View style={styles.mark} />
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {!!note && <Text style={styles.note}>{note}</Text>}
    </View>
  );
}

/** For cards that are pressed. */
export const lightCardStyles = StyleSheet.create({
  card: {
    padding: 14,
    borderWidth: 1,
    borderColor: TournamentColors.line,
    borderRadius: 16,
    backgroundColor: TournamentColors.surface,
    ...TournamentShadow,
  },
  pressed: { opacity: 0.75 },
});

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', marginBottom: 12 },
  mark: { width: 4, height: 16, marginRight: 8, borderRadius: 2, backgroundColor: TournamentColors.accent },
  title: { flex: 1, color: TournamentColors.text, fontSize: 16, lineHeight: 22, fontWeight: '800' },
  note: { color: TournamentColors.textMuted, fontSize: 13, lineHeight: 18 },
});
