import { useCallback, useMemo } from 'react';
import { StyleSheet } from 'react-native';

import { failureText, lastFailure, runningStep } from '@/core/loading/loader';
import { type Paged, appendPage, hasMore, readPaged } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { TournamentState } from '@/features/tournaments/tournament-state';
import { promptingLogin } from '@/shell/access/failures';
import { Dark } from '@/ui/kits';
import { AppList } from '@/ui/list/list';
import { DarkPage } from '@/ui/page/dark-page';
import { PageState } from '@/ui/page/page-state';
import { useReading } from '@/ui/page/use-reading';

import { readPlatformSquad } from '../squad-api';
import { Gap, MoreButton, SubpageHeader, renewing, useColumn } from './list-pieces';
import { type PlatformSquadParticipation, readParticipation } from './participation';
import { ParticipationItem } from './participation-item';

const ICON = 'clipboard-text-outline';
const NO_ROWS: PlatformSquadParticipation[] = [];
const idOf = (item: PlatformSquadParticipation) => item.squad_id;

const ask = (page: number) =>
  promptingLogin(async (signal) =>
    readPaged(await readPlatformSquad('my-participations', { page, limit: 10 }, { signal }), page, readParticipation),
  );

export function PlatformSquadParticipationsPage() {
  const column = useColumn(720);
  const [load, loader] = useLoader<Paged<PlatformSquadParticipation>>();
  useReading(
    useCallback(() => {
      void loader.load('quiet', ask(1), { join: renewing(idOf) });
      return loader.stop;
    }, [loader]),
  );

  function reload(step: 'first' | 'refresh') {
    if (!loader.busy) void loader.load(step, ask(1));
  }

  const refreshParticipations = () => reload('refresh');

  const step = runningStep(load);
  // What became of a further page is told where it was asked for.
  const message = lastFailure(load)?.step === 'more' ? '' : failureText(load, '参赛记录加载失败');
  const list = load.is === 'ready' ? load.data : null;
  const rows = list?.rows ?? NO_ROWS;
  const keys = useMemo(() => keysOf(rows, idOf), [rows]);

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
    <PageState is="loading" kit={Dark} />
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
              load={load}
              label="查看更多记录"
              failed="参赛记录加载失败"
              onMore={() => loader.more(ask(list.page + 1), appendPage)}
            />
          ) : null
        }
      />
    </DarkPage>
  );
}

const styles = StyleSheet.create({
  failure: { marginBottom: 12 },
});
