import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Pressable, StyleSheet, View } from 'react-native';

import { LightCard } from '@/ui/page/light-card';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import type { TournamentScheduleDetail } from '../records';
import { formatScheduleDateTime } from '../schedule';
import { projectRouteOf } from './match';

const UNKNOWN = '暂未提供';

export function MatchFactsCard({ match: { context, schedule } }: { match: TournamentScheduleDetail }) {
  const { comp, category, game } = context;
  const project = projectRouteOf(context);

  const openTournament = () => openRoute({ pathname: '/events/detail', params: { comp_id: comp.comp_id } });

  return (
    <LightCard title="比赛信息">
      <MatchInfoRow label="所属赛事" value={comp.name || UNKNOWN} onPress={comp.comp_id ? openTournament : undefined} />
      <MatchInfoRow
        label="比赛项目"
        value={category.category_name || UNKNOWN}
        onPress={project ? () => openRoute(project) : undefined}
      />
      <MatchInfoRow label="关联游戏" value={game.music_name || UNKNOWN} />
      <MatchInfoRow label="比赛地点" value={schedule.venue_name || '地点待定'} />
      {Number(schedule.end_time) > 0 && (
        <MatchInfoRow label="结束时间" value={formatScheduleDateTime(schedule.end_time)} />
      )}
    </LightCard>
  );
}

type MatchInfoRowProps = { label: string; value: string; onPress?: () => void };

function MatchInfoRow({ label, value, onPress }: MatchInfoRowProps) {
  const name = <Text style={styles.label}>{label}</Text>;
  if (!onPress) {
    return (
      <View style={styles.row}>
        {name}
        <Text style={styles.value}>{value}</Text>
      </View>
    );
  }
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`查看${label}：${value}`}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      onPress={onPress}
    >
      {name}
      <Text style={[styles.value, styles.link]}>{value}</Text>
      <MaterialCommunityIcons name="chevron-right" size={18} color={TournamentColors.accentStrong} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 8 },
  pressed: { opacity: 0.7 },
  label: { width: 66, color: TournamentColors.textMuted, fontSize: 14, lineHeight: 20 },
  value: { flex: 1, minWidth: 0, color: TournamentColors.text, fontSize: 14, lineHeight: 20 },
  link: { color: TournamentColors.accentStrong, fontWeight: '600' },
});
