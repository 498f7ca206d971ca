import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useEffect } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { goBack } from '@/shell/go-back';
import { APP_BACK_BUTTON_SIZE, AppBackButton } from '@/ui/back-button';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { type MatchDetail, loadMatch, projectRouteOf } from './match';
import { MatchFactsCard } from './match-facts-card';
import { MatchReplay } from './match-replay';
import { MatchRosterCard } from './match-roster-card';
import { MatchScoreCard } from './match-score-card';

export function TournamentMatchDetailScreen() {
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const id = getParamText(useLocalSearchParams<{ s_id?: string }>().s_id);
  const [load, loader] = useLoader<MatchDetail>();

  const ask = useCallback((signal: AbortSignal) => loadMatch(id, signal), [id]);
  useEffect(() => void loader.load('first', ask, { drop: 'now' }), [ask, loader]);

  const back = () => goBack(router, (load.is === 'ready' && projectRouteOf(load.data.context)) || '/events');

  return (
    <View style={styles.page}>
      <View style={styles.header}>
        <AppBackButton iconColor={TournamentColors.text} style={styles.back} onPress={back} />
        <Text accessibilityRole="header" style={styles.title}>
          比赛详情
        </Text>
        <View style={styles.balance} />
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

function Body({ load, onRetry }: { load: Load<MatchDetail>; onRetry: () => void }) {
  if (load.is === 'loading') {
    return (
      <View style={styles.state}>
        <ActivityIndicator color={TournamentColors.accent} />
        <Text style={styles.stateText}>比赛详情加载中</Text>
      </View>
    );
  }
  if (load.is === 'failed') {
    return (
      <View style={styles.state}>
        <MaterialCommunityIcons name="alert-circle-outline" size={40} color={TournamentColors.textSoft} />
        <Text style={styles.stateText}>{errorText(load.error, '比赛详情加载失败')}</Text>
        <Pressable accessibilityRole="button" style={styles.button} onPress={onRetry}>
          <Text style={styles.buttonLabel}>重新加载</Text>
        </Pressable>
      </View>
    );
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
  header: { flexDirection: 'row', alignItems: 'center', height: 58, paddingHorizontal: 12 },
  back: { borderWidth: 0, backgroundColor: 'transparent' },
  title: {
    flex: 1,
    color: TournamentColors.text,
    fontSize: 18,
    lineHeight: 24,
    fontWeight: '800',
    textAlign: 'center',
  },
  balance: { width: APP_BACK_BUTTON_SIZE },
  body: { gap: 12, paddingHorizontal: 16, paddingTop: 4 },
  state: { alignItems: 'center', gap: 12, paddingTop: 120 },
  stateText: { color: TournamentColors.textMuted, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  button: {
    paddingHorizontal: 24,
    paddingVertical: 10,
    borderRadius: 20,
    backgroundColor: TournamentColors.accentSoft,
  },
  buttonLabel: { color: TournamentColors.accentStrong, fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
