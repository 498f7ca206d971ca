import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { TournamentColors, TournamentShadow } from '@/ui/tokens';

type ProjectCardProps = {
  title: string;
  /** At the right of the title. */
  note?: string;
  children?: ReactNode;
};

export function ProjectCard({ title, note, children }: ProjectCardProps) {
  return (
    <View style={projectCardStyles.card}>
      <ProjectCardTitle title={title} note={note} />
      {children}
    </View>
  );
}

export function ProjectCardTitle({ title, note }: Pick<ProjectCardProps, 'title' | 'note'>) {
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

export const projectCardStyles = StyleSheet.create({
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
