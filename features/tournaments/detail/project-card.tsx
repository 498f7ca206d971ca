import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Light } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { GameIcon } from '../pieces/game-icon';
import type { TournamentProject } from '../records';
import { SIGNUP_TEXTS, signupOf } from '../signup';
import { projectFacts, signupDaysText } from './project-card-texts';

type ProjectCardProps = { project: TournamentProject; onPress: () => void };

export function ProjectCard({ project, onPress }: ProjectCardProps) {
  const { category_name, game } = project;
  const signup = signupOf(project);
  const status = signup === 'open' ? '报名进行中' : SIGNUP_TEXTS[signup];
  const facts = projectFacts(project);
  const days = signupDaysText(project);

  return (
    <Press
      accessibilityLabel={`查看${category_name}项目`}
      description={[status, ...facts, days].join('，')}
      states={states}
      onPress={onPress}
    >
      <Light.Card style={styles.card}>
        <GameIcon path={game?.music_image} />
        <View style={styles.words}>
          <View style={styles.head}>
            <Text numberOfLines={1} style={styles.name}>
              {category_name || '未命名项目'}
            </Text>
            <Text style={[styles.status, signup !== 'open' && styles.statusClosed]}>{status}</Text>
          </View>
          <Text numberOfLines={1} style={styles.game}>
            {game?.music_name || '赛事项目'}
          </Text>
          <View style={styles.facts}>
            {facts.map((fact) => (
              <Text key={fact} style={styles.fact}>
                {fact}
              </Text>
            ))}
          </View>
          <Text style={styles.fact}>{days}</Text>
        </View>
        <Ionicons name="chevron-forward" size={18} color={TournamentColors.textSoft} />
      </Light.Card>
    </Press>
  );
}

const states = StyleSheet.create({
  pressed: { opacity: 0.8, transform: [{ scale: 0.99 }] },
  disabled: {},
});

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1, minWidth: 0, gap: 3 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', columnGap: 8 },
  name: { ...TEXT.label, flexShrink: 1, color: TournamentColors.text, fontWeight: '800' },
  status: { ...TEXT.note, color: TournamentColors.success, fontWeight: '700' },
  statusClosed: { color: TournamentColors.textSoft },
  game: { ...TEXT.note, color: TournamentColors.accent },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
  fact: { ...TEXT.note, color: TournamentColors.textMuted },
});
