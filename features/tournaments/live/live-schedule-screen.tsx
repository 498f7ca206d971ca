/*
 * Shows the searchable list of live matches, or redirects when the link names a match. The keyword
 * is what drives the list: a new one makes a new request function, and an effect then loads its
 * first page. Pull to refresh asks for page one again and reaching the end appends the next page,
 * all through one loader whose `load` value decides the rows, the header notice, the footer and
 * the empty state.
 */
import { Redirect, useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';

import { errorText } from '@/core/errors';
import { type Load, lastFailure, runningStep } from '@/core/loading/loader';
import { type Paged, appendPage, hasMore } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { goBack } from '@/shell/go-back';
import { BackToTopButton } from '@/ui/list/back-to-top-button';
import { AppList, type AppListRef, scrollToTop } from '@/ui/list/list';
import { ListStatus } from '@/ui/list/list-status';
import { DarkPage } from '@/ui/page/dark-page';
import { getPageContentWidth } from '@/ui/page/page-metrics';

import { getTournamentSchedulesV3 } from '../api';
import { readDictLabel, useDict } from '../dictionary';
import { openMatch } from '../open';
import type { TournamentSchedule } from '../records';
import { getTournamentMatchRoute } from '../schedule';
import { TournamentState } from '../tournament-state';
import { LiveScheduleCard } from './live-schedule-card';
import { LiveScheduleListHeader } from './live-schedule-list-header';

type Matches = Paged<TournamentSchedule>;

const PAGE_SIZE = 10;
/**
 * One shared array, so `rows` keeps its identity from render to render while nothing is loaded and
 * the keys aren't worked out anew.
 */
const NO_ROWS: TournamentSchedule[] = [];

const idOf = (match: TournamentSchedule) => match.s_id;

const failureText = (error: unknown) => errorText(error, '对战列表加载失败');

/** A link may name one match: then that match takes the place of the list. */
export function EventLiveScheduleScreen() {
  const { s_id } = useLocalSearchParams<{ s_id?: string | string[] }>();
  // Without a usable `s_id` there is no route, and the list is shown.
  const match = getTournamentMatchRoute(getParamText(s_id));
  return match ? <Redirect href={match} /> : <LiveScheduleList />;
}

/**
 * A component of its own, so that its hooks, and with them the first request, don't run when the
 * link redirects.
 */
function LiveScheduleList() {
  const router = useRouter();
  const width = getPageContentWidth(useWindowDimensions().width);
  const list = useRef<AppListRef<TournamentSchedule>>(null);
  const [keyword, setKeyword] = useState('');
  const [load, loader] = useLoader<Matches>();
  // Without them the cards only lack their status.
  const statuses = useDict('schedule_status');

  // Takes the page first and the signal later, so the loader can start the request with an abort
  // signal of its own. The keyword is bound in here, which makes pages and refreshes belong to the
  // search on show.
  const ask = useCallback(
    (page: number) => (signal: AbortSignal) =>
      getTournamentSchedulesV3({ page, limit: PAGE_SIZE, keyword }, { signal }),
    [keyword],
  );

  // What an earlier search found stays until the answer comes, but never passes for it.
  const search = useCallback(() => loader.load('first', ask(1), { drop: 'if it fails' }), [ask, loader]);
  // Runs on mounting and again whenever `search` changes, which a new keyword brings about through
  // `ask`. Submitting the same keyword twice leaves the state as it was and so loads nothing.
  // `loader` has to keep its identity between renders, or this would load again after each one.
  useEffect(() => void search(), [search]);

  // A pull while something is loading is ignored. Unlike `search`, this passes no `drop` option.
  const refresh = () => {
    if (!loader.busy) void loader.load('refresh', ask(1));
  };
  // The next page is counted from the last one held: with page 3 loaded it asks for page 4. Before
  // the first answer, or after the last page, it does nothing.
  const loadMore = () => {
    if (load.is === 'ready' && hasMore(load.data)) void loader.more(ask(load.data.page + 1), appendPage);
  };

  const rows = load.is === 'ready' ? load.data.rows : NO_ROWS;
  // Keys are made for the whole array at once and `keyExtractor` reads them by index, so `keys`
  // and `data` must come from the same `rows`.
  const keys = useMemo(() => keysOf(rows, idOf), [rows]);
  const failure = lastFailure(load);
  // With rows on show a failed refresh is told above them, and the footer's retry then refreshes
  // too instead of asking for the next page. Without rows the empty state tells of it.
  const refreshFailure = rows.length > 0 && failure?.step === 'refresh' ? failure : null;

  return (
    <DarkPage>
      <View style={[styles.list, { width }]}>
        <AppList
          ref={list}
          data={rows}
          keyExtractor={(_, index) => keys[index]!}
          renderItem={({ item, index }) => (
            <LiveScheduleCard
              index={index}
              item={item}
              scheduleStatusText={readDictLabel(statuses, item.schedule_status)}
              onPress={openMatch}
            />
          )}
          ItemSeparatorComponent={Gap}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          contentContainerStyle={styles.content}
          refreshing={runningStep(load) === 'refresh'}
          onRefresh={refresh}
          onEndReachedThreshold={0.2}
          onEndReached={() => !failure && loadMore()}
          header={
            <>
              <LiveScheduleListHeader
                isSearching={rows.length > 0 && runningStep(load) === 'first'}
                onSearch={setKeyword}
                onBackPress={() => goBack(router, '/events')}
              />
              {refreshFailure && <Failure error={refreshFailure.error} onRetry={refresh} />}
            </>
          }
          ListEmptyComponent={<Empty load={load} onRetry={search} />}
          footer={
            rows.length > 0 ? (
              <LiveScheduleListFooter load={load} onRetry={refreshFailure ? refresh : loadMore} />
            ) : null
          }
        />
      </View>
      <BackToTopButton onPress={() => scrollToTop(list.current)} />
    </DarkPage>
  );
}

type FailureProps = { error: unknown; onRetry: () => void };

const Failure = ({ error, onRetry }: FailureProps) => (
  <ListStatus is="failed" text={failureText(error)} retryLabel="重试" onRetry={onRetry} />
);

/** While a failure stands, scrolling loads nothing. */
function LiveScheduleListFooter({ load, onRetry }: { load: Load<Matches>; onRetry: () => void }) {
  // The caller draws the footer only when there are rows, which takes a ready load; the check also
  // lets TypeScript reach `load.data`.
  if (load.is !== 'ready') return null;
  if (load.running === 'more') return <ListStatus is="loading" text="加载中" />;
  // Comes before the failure, so a fully loaded list whose refresh failed says here that it has
  // ended and leaves the failure to the header.
  if (!hasMore(load.data)) return <ListStatus is="end" text="暂无更多数据" />;
  // Takes a failure of whichever step, so the caller has to pass the `onRetry` that fits it.
  if (load.failed) return <Failure error={load.failed.error} onRetry={onRetry} />;
  return <ListStatus is="end" text="上滑加载更多" />;
}

const Gap = () => <View style={styles.gap} />;

function Empty({ load, onRetry }: { load: Load<Matches>; onRetry: () => void }) {
  const failure = lastFailure(load);
  // A running step goes before an older failure, so pressing retry turns the message into the
  // loading state. Only with neither does the list say that there are no matches.
  if (runningStep(load)) return <TournamentState icon="clock-outline" title="对战列表加载中" />;
  if (!failure) return <TournamentState icon="inbox-outline" title="暂无对战" />;
  return (
    <TournamentState
      icon="alert-circle-outline"
      title={failureText(failure.error)}
      actionLabel="重试"
      onActionPress={onRetry}
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1, alignSelf: 'center' },
  content: { paddingTop: 12, paddingBottom: 108 },
  gap: { height: 10 },
});
