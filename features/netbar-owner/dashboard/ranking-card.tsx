import { StyleSheet, View } from 'react-native';

import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { Home } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { metricText } from './figures';
import type { NetbarOwnerDashboard } from './records';

export function RankingCard({ dashboard: { ranking_limit, player_ranking } }: { dashboard: NetbarOwnerDashboard }) {
  return (
    <Home.Card title="电竞师订单排行" note={`当日 · 前${ranking_limit}名`}>
      <View style={styles.row}>
        <Text style={[look.note, look.grow]}>电竞师</Text>
        <Text style={[look.note, styles.orders]}>订单</Text>
        <Text style={[look.note, styles.paid]}>实付 / 钻石</Text>
      </View>
      {player_ranking.length === 0 && <Text style={[look.note, styles.empty]}>当日暂无已完成订单</Text>}
      {player_ranking.map(({ rank, avatar, nickname, talvo_id, order_count, paid_amount }) => (
        <View key={rank} style={styles.row}>
          <Text style={[styles.figure, styles.rank, rank <= 3 && styles.leading]}>{rank}</Text>
          <Picture source={avatar} standIn={null} style={styles.avatar} />
          <Text numberOfLines={1} style={[styles.name, look.grow]}>
            {nickname || '电竞师'}
            <Text style={styles.number}>{` · Talvo号 ${talvo_id || '—'}`}</Text>
          </Text>
          <Text style={[styles.figure, styles.orders]}>{order_count}</Text>
          <Text style={[styles.figure, styles.paid]}>{metricText(paid_amount, 'paid_amount')}</Text>
        </View>
      ))}
    </Home.Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  empty: { paddingVertical: 20, textAlign: 'center' },
  figure: { ...TEXT.body, color: HOME_COLORS.text, fontWeight: '700', fontVariant: ['tabular-nums'] },
  rank: { minWidth: 16, color: HOME_COLORS.secondary },
  leading: { color: HOME_COLORS.primary },
  avatar: { width: 32, height: 32, borderRadius: 16, backgroundColor: HOME_COLORS.muted },
  name: { ...TEXT.small, color: HOME_COLORS.text },
  number: { color: HOME_COLORS.secondary, fontSize: 11 },
  orders: { textAlign: 'right' },
  paid: { minWidth: 68, textAlign: 'right' },
});
