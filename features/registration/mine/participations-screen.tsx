import { useFocusEffect } from 'expo-router';
import { useCallback, useMemo } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { runningStep } from '@/core/loading/loader';
import { type Paged, appendPage, hasMore, readPaged } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { TournamentState } from '@/features/tournaments/tournament-state';
import { failureTextUnlessLogin, promptingLogin } from '@/shell/access/failures';
import { AppList } from '@/ui/list/list';
import { DarkPage } from '@/ui/page/dark-page';

import { readPlatformSquad } from '../squad-protocol';
import { COLORS } from './colors';
import { Gap, MoreButton, SubpageHeader, useColumn } from './list-pieces';
import { type PlatformSquadParticipation, readParticipation } from './participation';
import { ParticipationItem } from './participation-item';

const ICON = 'clipboard-text-outline';
const NO_ROWS: PlatformSquadParticipation[] = [];

const ask = (page: number) =>
  promptingLogin(async (signal) =>
    readPaged(await readPlatformSquad('my-participations', { page, limit: 10 }, { signal }), page, readParticipation),
  );

export function PlatformSquadParticipationsPage() {
  const column = useColumn(720);
  const [load, loader] = useLoader<Paged<PlatformSquadParticipation>>();

  useFocusEffect(
    useCallback(() => {
      void loader.load('quiet', ask(1));
      return loader.stop;
    }, [loader]),
  );

  function reload(step: 'first' | 'refresh') {
    if (!loader.busy) void loader.load(step, ask(1));
  }

  const refreshParticipations = () => reload('refresh');

  const step = runningStep(load);
  const message = failureTextUnlessLogin(load, '参赛记录加载失败');
  const list = load.is === 'ready' ? load.data : null;
  const rows = list?.rows ?? NO_ROWS;
  const keys = useMemo(() => keysOf(rows, (item) => item.squad_id), [rows]);

  const failure = message ? (
    <TournamentState
      icon={ICON}
      title={message}
      actionLabel="重新加载"
      style={styles.failure}
      onActionPress={() => reload('first')}
    />
  ) : undefined;
  const empty = step ? (
    <ActivityIndicator size="large" color={COLORS.accent} style={styles.spinner} />
  ) : (
    <TournamentState icon={ICON} title="暂无平台小队参赛记录" />
  );

  return (
    <DarkPage>
      <SubpageHeader title="平台小队参赛记录" />
      <AppList
        data={rows}
        keyExtractor={(_, index) => keys[index]!}
        renderItem={({ item }) => <ParticipationItem item={item} />}
        ItemSeparatorComponent={Gap}
        contentContainerStyle={{ ...column, paddingTop: 6 }}
        refreshing={step === 'refresh'}
        onRefresh={refreshParticipations}
        header={failure}
        ListEmptyComponent={failure ? null : empty}
        footer={
          list && rows.length > 0 && hasMore(list) ? (
            <MoreButton
              label="查看更多记录"
              isLoading={step === 'more'}
              onPress={() => loader.more(ask(list.page + 1), appendPage)}
            />
          ) : null
        }
      />
    </DarkPage>
  );
}

const styles = StyleSheet.create({
  failure: { marginBottom: 12 },
  spinner: { marginTop: 64 },
});
