import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { TournamentColors, TournamentShadow } from '@/ui/tokens';

/** One white card of the match page. */
export function MatchCard({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <View style={styles.card}>
      {title && (
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      )}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 16, borderRadius: 18, backgroundColor: TournamentColors.surface, ...TournamentShadow },
  title: { marginBottom: 10, color: TournamentColors.text, fontSize: 16, lineHeight: 22, fontWeight: '800' },
});
