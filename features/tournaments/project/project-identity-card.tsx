/*
 * Draws a project's identity card: game icon, category name above the subtitle, and a mode badge
 * at the right. Subtitle and badge text come from the project-facts helpers, so the card itself
 * decides just the fallback for a missing category name.
 */
import { StyleSheet, View } from 'react-native';

import { Light } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { GameIcon } from '../pieces/game-icon';
import type { TournamentProjectDetail } from '../records';
import { getProjectModeLabel, getProjectSubtitle } from './project-facts';

export function ProjectIdentityCard({ record }: { record: TournamentProjectDetail }) {
  const { project, game } = record;
  return (
    <Light.Card style={styles.card}>
      <GameIcon path={game.music_image} size={58} />
      <View style={styles.about}>
        <Text numberOfLines={2} style={styles.name}>
          {project.category_name || '未命名项目'}
        </Text>
        <Text numberOfLines={1} style={styles.subtitle}>
          {getProjectSubtitle(record)}
        </Text>
      </View>
      <Text style={styles.mode}>{getProjectModeLabel(project)}</Text>
    </Light.Card>
  );
}

/**
 * The middle column takes the width left by the 58-wide icon and the badge. minWidth 0 lets it
 * shrink below its text, so a long name wraps to two lines and is then cut.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center' },
  about: { flex: 1, minWidth: 0, gap: 3 },
  name: { ...TEXT.title, color: TournamentColors.text, fontWeight: '800' },
  subtitle: { ...TEXT.small, color: TournamentColors.textMuted },
  mode: {
    ...TEXT.note,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderWidth: 1,
    borderColor: TournamentColors.accent,
    borderRadius: 12,
    color: TournamentColors.accent,
    fontWeight: '700',
  },
});
