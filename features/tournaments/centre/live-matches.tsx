import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { PAGE_NARROW_HORIZONTAL_INSET } from '@/ui/page/page-metrics';

import type { TournamentSchedule } from '../records';
import { TournamentState } from '../tournament-state';
import { LiveMatchCard } from './live-match-card';

export const LIVE_MATCH_COUNT = 3;

type LiveMatchesProps = {
  load: Load<TournamentSchedule[]>;
  /** Of the page's content. */
  width: number;
  compact: boolean;
  onPress: (match: TournamentSchedule) => void;
};

export function LiveMatches({ load, width, compact, onPress }: LiveMatchesProps) {
  if (load.is === 'loading') {
    return <TournamentState icon="clock-outline" title="对战列表加载中" style={styles.state} />;
  }
  if (load.is === 'failed') {
    const text = errorText(load.error, '对战列表加载失败');
    return <TournamentState icon="alert-circle-outline" title={text} style={styles.state} />;
  }
  if (load.data.length === 0) {
    return <TournamentState icon="inbox-outline" title="暂无对战" style={styles.state} />;
  }

  const keys = keysOf(load.data, (match) => match.s_id);
  const cardWidth = compact ? 136 : (width - (LIVE_MATCH_COUNT - 1) * GAP) / LIVE_MATCH_COUNT;
  const cards = load.data.map((match, index) => (
    <LiveMatchCard key={keys[index]} item={match} index={index} width={cardWidth} onPress={onPress} />
  ));
  return compact ? <SidewaysRow>{cards}</SidewaysRow> : <View style={styles.row}>{cards}</View>;
}

/** Runs on to the edge of the window, so that the cut card tells of more. */
const SidewaysRow = ({ children }: { children: ReactNode }) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    style={styles.sideways}
    contentContainerStyle={styles.sidewaysContent}
  >
    {children}
  </ScrollView>
);

const GAP = 12;

const styles = StyleSheet.create({
  state: { minHeight: 134 },
  row: { flexDirection: 'row', gap: GAP },
  sideways: { marginHorizontal: -PAGE_NARROW_HORIZONTAL_INSET },
  sidewaysContent: { gap: 10, paddingHorizontal: PAGE_NARROW_HORIZONTAL_INSET },
});
