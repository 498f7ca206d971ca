import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { openTournament } from '@/features/tournaments/open';
import { Dark } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { type PlatformSquadParticipation, formatRegisteredAt, readStatusText } from './participation';

const { skin } = Dark;

export const ParticipationItem = memo(function ParticipationItem({ item }: { item: PlatformSquadParticipation }) {
  const subtitle = [item.category_name, item.squad_name, item.platform_team_name].filter(Boolean).join(' · ');
  const date = formatRegisteredAt(item.registered_at);
  const isRanked = item.placement_rank > 0;
  const status = readStatusText(item.status);
  const rank = isRanked ? `第${item.placement_rank}名` : '待确认名次';
  const obligation = item.obligation_released ? '参赛义务已解除' : '参赛义务进行中';
  return (
    <Dark.Card
      accessibilityLabel={`查看${item.comp_name || '赛事'}参赛记录`}
      description={[status, subtitle, rank, obligation].filter(Boolean).join('，')}
      style={styles.card}
      onPress={() => openTournament(item)}
    >
      <View style={styles.tile}>
        <MaterialCommunityIcons name="shield-sword-outline" size={24} color={skin.onSoft} />
      </View>
      <View style={styles.body}>
        <View style={styles.head}>
          <Text numberOfLines={1} style={styles.title}>
            {item.comp_name || '未命名赛事'}
          </Text>
          <Text style={styles.status}>{status}</Text>
        </View>
        <Text numberOfLines={1} style={styles.text}>
          {subtitle || '平台小队'}
        </Text>
        <View style={styles.results}>
          <Text style={[styles.text, isRanked && styles.rank]}>{rank}</Text>
          <Text style={styles.text}>{`对战 ${item.match_count} 场`}</Text>
          <Text style={styles.text}>{`胜场 ${item.win_count}`}</Text>
        </View>
        {!!date && <Text style={styles.small}>{`报名时间：${date}`}</Text>}
        <Text style={[styles.small, item.obligation_released ? styles.released : styles.bound]}>{obligation}</Text>
      </View>
    </Dark.Card>
  );
});

const styles = StyleSheet.create({
  card: { flexDirection: 'row' },
  tile: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: skin.soft,
  },
  body: { flex: 1, gap: 4 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { ...TEXT.title, flex: 1, color: skin.text, fontWeight: '800' },
  status: { ...TEXT.note, color: skin.onSoft, fontWeight: '700' },
  results: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14 },
  text: { ...TEXT.small, color: skin.muted },
  rank: { color: skin.text, fontWeight: '800' },
  small: { ...TEXT.note, color: skin.muted },
  released: { color: '#4ADE80' },
  bound: { color: '#FBBF24' },
});
