/*
 * Draws the centred picture, title and hint that stand in for a team or a list of teams. The texts
 * come from the caller, as does an optional action below them.
 */
import { Image } from 'expo-image';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

/**
 * Children follow the hint directly, so a caller without an action, such as the team list, leaves
 * them out.
 */
export function NoTeams({ title, hint, children }: { title: string; hint: string; children?: ReactNode }) {
  return (
    <View style={styles.state}>
      <Image
        accessibilityLabel=""
        source={require('@/assets/images/team-illustration.png')}
        contentFit="contain"
        style={styles.picture}
      />
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.hint}>{hint}</Text>
      {children}
    </View>
  );
}

/**
 * The hint's bottom margin is what separates it from the action; the children get no wrapper or
 * spacing of their own.
 */
const styles = StyleSheet.create({
  state: { alignItems: 'center', paddingVertical: 64 },
  picture: { width: 150, height: 102 },
  title: { ...TEXT.heading, marginTop: 16, color: TournamentColors.text, fontWeight: '800' },
  hint: {
    ...TEXT.small,
    marginTop: 6,
    marginBottom: 20,
    color: TournamentColors.textMuted,
    textAlign: 'center',
  },
});
