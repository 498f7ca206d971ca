import { useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { goBack } from '@/shell/go-back';
import { PageState } from '@/ui/page/page-state';

import { TopBar } from '../pieces/top-bar';
import type { TournamentScheduleDetail } from '../records';
import { loadMatch, projectRouteOf } from './match';
import { MatchFactsCard } from './match-facts-card';
import { MatchReplay } from './match-replay';
import { MatchRosterCard } from './match-roster-card';
import { MatchScoreCard } from './match-score-card';

export function TournamentMatchDetailScreen() {
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const id = getParamText(useLocalSearchParams<{ s_id?: string }>().s_id);
  const [load, loader] = useLoader<TournamentScheduleDetail>();

  const ask = useCallback((signal: AbortSignal) => loadMatch(id, signal), [id]);
  useEffect(() => void loader.load('first', ask, { drop: 'now' }), [ask, loader]);

  const back = () => goBack(router, (load.is === 'ready' && projectRouteOf(load.data.context)) || '/events');

  return (
    <View style={styles.page}>
      <View style={styles.header}>
        <TopBar isPlain title="比赛详情" onBackPress={back} />
      </View>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.body, { paddingBottom: Math.max(bottom, 16) + 16 }]}
      >
        <Body load={load} onRetry={() => void loader.load('refresh', ask, { drop: 'now' })} />
      </ScrollView>
    </View>
  );
}

function Body({ load, onRetry }: { load: Load<TournamentScheduleDetail>; onRetry: () => void }) {
  if (load.is === 'loading') return <PageState is="loading" text="比赛详情加载中" />;
  if (load.is === 'failed') {
    const text = errorText(load.error, '比赛详情加载失败');
    return <PageState is="failed" text={text} actionLabel="重新加载" onActionPress={onRetry} />;
  }
  const match = load.data;
  return (
    <>
      <MatchReplay replay={match.replay} />
      <MatchScoreCard match={match} />
      <MatchFactsCard match={match} />
      <MatchRosterCard participants={match.participants} />
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, width: '100%', maxWidth: 480, alignSelf: 'center' },
  header: { height: 58, justifyContent: 'center', paddingHorizontal: 12 },
  body: { gap: 12, paddingHorizontal: 16, paddingTop: 4 },
});
