import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { TournamentColors, TournamentShadow } from '@/ui/tokens';

import { GameIcon } from '../pieces/game-icon';
import type { TournamentProject } from '../records';
import { isTournamentSignupClosed } from '../signup';
import { projectFacts, signupDaysText } from './project-card-texts';

type ProjectCardProps = { project: TournamentProject; onPress: () => void };

export function ProjectCard({ project, onPress }: ProjectCardProps) {
  const { category_name, game } = project;
  const isClosed = isTournamentSignupClosed(project);

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`查看${category_name}项目`}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
      onPress={onPress}
    >
      <GameIcon path={game?.music_image} />
      <View style={styles.words}>
        <View style={styles.head}>
          <Text numberOfLines={1} style={styles.name}>
            {category_name || '未命名项目'}
          </Text>
          <Text style={[styles.status, isClosed && styles.statusClosed]}>{isClosed ? '报名已结束' : '报名进行中'}</Text>
        </View>
        <Text numberOfLines={1} style={styles.game}>
          {game?.music_name || '赛事项目'}
        </Text>
        <View style={styles.facts}>
          {projectFacts(project).map((fact) => (
            <Text key={fact} style={styles.fact}>
              {fact}
            </Text>
          ))}
        </View>
        <Text style={styles.fact}>{signupDaysText(project)}</Text>
      </View>
      <Ionicons name="chevron-forward" size={18} color={TournamentColors.textSoft} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 16,
    backgroundColor: TournamentColors.surface,
    ...TournamentShadow,
  },
  pressed: { opacity: 0.8, transform: [{ scale: 0.99 }] },
  words: { flex: 1, minWidth: 0, gap: 3 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', columnGap: 8 },
  name: { flexShrink: 1, color: TournamentColors.text, fontSize: 15, lineHeight: 21, fontWeight: '800' },
  status: { color: TournamentColors.success, fontSize: 12, lineHeight: 17, fontWeight: '700' },
  statusClosed: { color: TournamentColors.textSoft },
  game: { color: TournamentColors.accent, fontSize: 12, lineHeight: 17 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
  fact: { color: TournamentColors.textMuted, fontSize: 12, lineHeight: 18 },
});
