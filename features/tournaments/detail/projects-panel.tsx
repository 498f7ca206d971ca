import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import { Light } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { readDictLabel } from '../dictionary';
import { GameIcon } from '../pieces/game-icon';
import type { TournamentDictEntry, TournamentProject } from '../records';
import { SIGNUP_TEXTS, signupOf } from '../signup';
import { SectionTitle, StateBox } from './panel';

const { Card, Tag } = Light;

type Shared = { categoryTypeDicts: TournamentDictEntry[]; onPress: (project: TournamentProject) => void };

type ProjectsPanelProps = Shared & { projects: TournamentProject[] };

export function ProjectsPanel({ projects, ...shared }: ProjectsPanelProps) {
  const keys = keysOf(projects, (project) => project.category_id);
  return (
    <Card>
      <SectionTitle icon="game-controller-outline" title="参赛项目" />
      {projects.length === 0 && <StateBox message="暂无比赛项目" />}
      {projects.map((project, index) => (
        <CategoryCard key={keys[index]} item={project} {...shared} />
      ))}
    </Card>
  );
}

const CategoryCard = memo(function CategoryCard({
  item,
  categoryTypeDicts,
  onPress,
}: Shared & { item: TournamentProject }) {
  const signup = signupOf(item);
  const tags = [item.game?.music_name ?? '', readDictLabel(categoryTypeDicts, item.type)].filter(Boolean);
  const status = SIGNUP_TEXTS[signup];

  return (
    <Card
      accessibilityLabel={`查看${item.category_name}项目详情`}
      description={status}
      style={styles.card}
      onPress={() => onPress(item)}
    >
      <GameIcon path={item.game?.music_image} />
      <View style={styles.facts}>
        <Text numberOfLines={1} style={styles.name}>
          {item.category_name}
        </Text>
        {tags.length > 0 && (
          <View style={styles.tags}>
            {tags.map((tag, index) => (
              <Tag key={index} text={tag} />
            ))}
          </View>
        )}
        <View style={styles.footer}>
          <View style={styles.signup}>
            <Text style={[styles.status, signup !== 'open' && styles.statusClosed]}>{status}</Text>
            {item.signup_count != null && <SignupCount count={item.signup_count} />}
          </View>
          <ActionPill project={item} signup={signup} />
        </View>
      </View>
    </Card>
  );
});

const SignupCount = ({ count }: { count: number | string }) => (
  <View style={styles.count}>
    <Ionicons name="people-outline" size={13} color={TournamentColors.textMuted} />
    <Text style={styles.countText}>已报名 {count} 人</Text>
  </View>
);

/** Only says what a press on the card leads to. */
function ActionPill({ project, signup }: { project: TournamentProject; signup: ReturnType<typeof signupOf> }) {
  if (signup !== 'open') {
    return <Text style={[styles.pill, styles.pillMuted]}>{signup === 'soon' ? '未开始' : '已结束'}</Text>;
  }
  return <Text style={styles.pill}>{project.signup_model === 'platform_squad' ? '立即报名' : '查看详情'}</Text>;
}

const styles = StyleSheet.create({
  card: { minHeight: 110, flexDirection: 'row' },
  facts: { flex: 1, minWidth: 0, gap: 6 },
  name: { ...TEXT.label, color: TournamentColors.text, fontWeight: '800' },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  footer: { flexDirection: 'row', alignItems: 'flex-end', gap: 8, marginTop: 'auto' },
  signup: { flex: 1, gap: 1 },
  status: { ...TEXT.note, color: TournamentColors.accentStrong, fontWeight: '700' },
  statusClosed: { color: TournamentColors.textMuted },
  count: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  countText: { ...TEXT.note, color: TournamentColors.textMuted },
  pill: {
    width: 76,
    overflow: 'hidden',
    borderRadius: 15,
    backgroundColor: TournamentColors.accent,
    color: '#FFFFFF',
    fontSize: 12,
    lineHeight: 30,
    fontWeight: '700',
    textAlign: 'center',
  },
  pillMuted: { backgroundColor: TournamentColors.line, color: TournamentColors.textMuted },
});
