import { useRouter } from 'expo-router';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { errorText } from '@/core/errors';
import { type Load, lastFailure, runningStep } from '@/core/loading/loader';
import { type Paged, hasMore } from '@/core/loading/paging';
import { keysOf, mergeRows } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { goBack } from '@/shell/go-back';
import { FailureNotice } from '@/ui/list/failure-notice';
import { AppList } from '@/ui/list/list';
import { LoadMore } from '@/ui/list/load-more';
import { getPageContentWidth } from '@/ui/page/page-metrics';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_LAYOUT, TournamentColors } from '@/ui/tokens';

import { getTournamentListV3 } from './api';
import { HomeTournamentCard } from './home-tournament-card';
import { openSignupIfOpen, openTournament } from './open';
import { TopBar } from './pieces/top-bar';
import type { TournamentListItem } from './records';
import { type TournamentFilter, TournamentListControls } from './tournament-list-controls';

type List = Paged<TournamentListItem>;

const PAGE_SIZE = 10;
const NO_ROWS: TournamentListItem[] = [];

const idOf = (item: TournamentListItem) => item.comp_id;

const join = (next: List, held: List): List => ({ ...next, rows: mergeRows(held.rows, next.rows, idOf) });

const FAILED = '赛事加载失败，请重试';

export function TournamentListScreen() {
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const width = getPageContentWidth(useWindowDimensions().width, {
    horizontalInset: 12,
    maxWidth: HOME_LAYOUT.maxWidth,
  });
  const [filter, setFilter] = useState<TournamentFilter>({ keyword: '', status: '' });
  const [load, loader] = useLoader<List>();

  const loadTournamentListPage = useCallback(
    (page: number) => (signal: AbortSignal) => {
      const query = {
        page,
        limit: PAGE_SIZE,
        ...(filter.keyword && { keyword: filter.keyword }),
        ...(filter.status && { event_status: filter.status }),
      };
      return getTournamentListV3(query, { signal, broken: '赛事列表数据异常，请稍后重试' });
    },
    [filter],
  );

  useEffect(
    () => void loader.load('first', loadTournamentListPage(1), { drop: 'now' }),
    [loadTournamentListPage, loader],
  );

  const handleRefresh = () => {
    if (!loader.busy) void loader.load('refresh', loadTournamentListPage(1));
  };
  const handleLoadMore = (list: List) => loader.more(loadTournamentListPage(list.page + 1), join);
  const handleBack = () => goBack(router, '/home');

  const rows = load.is === 'ready' ? load.data.rows : NO_ROWS;
  const keys = useMemo(() => keysOf(rows, idOf), [rows]);

  return (
    <View style={styles.page}>
      <View style={{ width }}>
        <View style={styles.header}>
          <TopBar title="赛事" onBackPress={handleBack} />
        </View>
        <TournamentListControls filter={filter} onChange={setFilter} onRepeat={handleRefresh} />
      </View>
      <View style={[styles.list, { width }]}>
        <AppList
          data={rows}
          keyExtractor={(_, index) => keys[index]!}
          renderItem={({ item }) => (
            <HomeTournamentCard item={item} onDetailPress={openTournament} onSignupPress={openSignupIfOpen} />
          )}
          ItemSeparatorComponent={Gap}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          contentContainerStyle={{ paddingBottom: bottom + 24 }}
          refreshing={runningStep(load) === 'refresh'}
          onRefresh={handleRefresh}
          header={<Head load={load} onRetry={handleRefresh} />}
          ListEmptyComponent={
            <Empty load={load} isFiltered={!!(filter.keyword || filter.status)} onRetry={handleRefresh} />
          }
          footer={rows.length > 0 ? <Foot load={load} onMore={handleLoadMore} /> : null}
        />
      </View>
    </View>
  );
}

const Gap = () => <View style={styles.gap} />;

/** The total, or in its place the failure of a refresh; without rows the list itself tells of that. */
function Head({ load, onRetry }: { load: Load<List>; onRetry: () => void }) {
  if (load.is !== 'ready') return null;
  if (load.failed?.step === 'refresh') {
    if (load.data.rows.length === 0) return null;
    return <FailureNotice text={errorText(load.failed.error, FAILED)} onRetry={onRetry} />;
  }
  return load.data.total === null ? null : <Text style={styles.total}>共 {load.data.total} 场赛事</Text>;
}

type EmptyProps = { load: Load<List>; isFiltered: boolean; onRetry: () => void };

function Empty({ load, isFiltered, onRetry }: EmptyProps) {
  if (runningStep(load)) return <PageState is="loading" text="赛事加载中" />;
  const failure = lastFailure(load);
  if (!failure) {
    return <PageState is="empty" icon="trophy-outline" text={isFiltered ? '暂无符合条件的赛事' : '暂无赛事'} />;
  }
  return (
    <PageState
      is="failed"
      icon="cloud-offline-outline"
      text={errorText(failure.error, FAILED)}
      actionLabel="重新加载"
      onActionPress={onRetry}
    />
  );
}

/** Further pages come by this button only. */
function Foot({ load, onMore }: { load: Load<List>; onMore: (list: List) => void }) {
  if (load.is !== 'ready') return null;
  if (!hasMore(load.data)) return <Text style={styles.end}>已显示全部赛事</Text>;
  return (
    <View style={styles.foot}>
      <LoadMore
        load={load}
        label="加载更多赛事"
        retryLabel="重试加载"
        busyLabel="正在加载"
        failed={FAILED}
        onMore={() => onMore(load.data)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center' },
  header: { height: 58, justifyContent: 'center' },
  list: { flex: 1 },
  gap: { height: 12 },
  total: { ...TEXT.small, paddingVertical: 10, color: TournamentColors.textMuted },
  foot: { paddingTop: 18 },
  end: { ...TEXT.small, paddingTop: 18, color: TournamentColors.textMuted, textAlign: 'center' },
});
