import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Light } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { TournamentScheduleDetail } from '../records';
import { formatScheduleDateTime } from '../schedule';
import { projectRouteOf } from './match';

const UNKNOWN = '暂未提供';

const { skin, Card } = Light;

export function MatchFactsCard({ match: { context, schedule } }: { match: TournamentScheduleDetail }) {
  const { comp, category, game } = context;
  const project = projectRouteOf(context);

  const openTournament = () => openRoute({ pathname: '/events/detail', params: { comp_id: comp.comp_id } });

  return (
    <Card title="比赛信息" style={styles.card}>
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
    </Card>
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
    <Press accessibilityLabel={`查看${label}：${value}`} style={styles.row} onPress={onPress}>
      {name}
      <Text style={[styles.value, styles.link]}>{value}</Text>
      <MaterialCommunityIcons name="chevron-right" size={18} color={skin.onSoft} />
    </Press>
  );
}

const styles = StyleSheet.create({
  card: { gap: 4 },
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 6 },
  label: { ...TEXT.body, width: 66, color: skin.muted },
  value: { ...TEXT.body, flex: 1, minWidth: 0, color: skin.text },
  link: { color: skin.onSoft, fontWeight: '600' },
});
