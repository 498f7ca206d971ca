import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { resolveMediaSource } from '../media';
import { projectCardStyles } from './project-card';
import { getProjectModeLabel, getProjectSubtitle } from './project-facts';
import type { ProjectRecord } from './project-record';

export function ProjectIdentityCard({ record }: { record: ProjectRecord }) {
  const { project, game } = record;
  return (
    <View style={[projectCardStyles.card, styles.card]}>
      <View style={styles.logo}>
        {game.music_image ? (
          <Image source={resolveMediaSource(game.music_image)} contentFit="cover" style={styles.picture} />
        ) : (
          <Ionicons name="game-controller" size={28} color={TournamentColors.accent} />
        )}
      </View>
      <View style={styles.about}>
        <Text numberOfLines={2} style={styles.name}>
          {project.category_name || '未命名项目'}
        </Text>
        <Text numberOfLines={1} style={styles.subtitle}>
          {getProjectSubtitle(record)}
        </Text>
      </View>
      <Text style={styles.mode}>{getProjectModeLabel(project)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  logo: {
    width: 58,
    height: 58,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 14,
    backgroundColor: TournamentColors.accentSoft,
  },
  picture: { width: '100%', height: '100%' },
  about: { flex: 1, minWidth: 0, gap: 3 },
  name: { color: TournamentColors.text, fontSize: 16, lineHeight: 22, fontWeight: '800' },
  subtitle: { color: TournamentColors.textMuted, fontSize: 13, lineHeight: 18 },
  mode: {
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderWidth: 1,
    borderColor: TournamentColors.accent,
    borderRadius: 12,
    color: TournamentColors.accent,
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '700',
  },
});
