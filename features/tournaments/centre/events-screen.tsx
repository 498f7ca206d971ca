/*
 * Lists the tournaments that match a filter, page by page. The filter is the source of it all: a
 * new one makes a new `ask`, that makes a new `restart`, and the effect then loads page 1.
 * Refreshing and loading more go through the same `ask`, so they stay within the current filter.
 * The list, its empty state and its footer are all drawn from the one load state.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { errorText } from '@/core/errors';
import { appendPage } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { AppList } from '@/ui/list/list';
import { DarkPage } from '@/ui/page/dark-page';
import { getPageContentWidth } from '@/ui/page/page-metrics';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { eventStatusLabel, useDict } from '../dictionary';
import { BOTTOM_NAV_HEIGHT } from '../event-center-bottom-nav';
import { openTournament, openTournamentSignup } from '../open';
import { TournamentCard } from '../pieces/tournament-card';
import { formatTournamentDate } from '../pieces/tournament-dates';
import { TournamentListState } from '../pieces/tournament-list-state';
import type { TournamentListItem } from '../records';
import type { TournamentFilter } from '../tournament-list-controls';
import { EventsFilter } from './events-filter';
import { MoreTournaments } from './more-tournaments';
import { type TournamentList, getTournamentPage } from './tournament-page';

/**
 * Shared between renders: a new empty array each time would make the memo below compute its keys
 * again on every render without data.
 */
const NO_ROWS: TournamentListItem[] = [];

export function EventsScreen() {
  const { bottom } = useSafeAreaInsets();
  const windowWidth = useWindowDimensions().width;
  const width = getPageContentWidth(windowWidth);
  const statusText = useStatusText();
  const [filter, setFilter] = useState<TournamentFilter>({ keyword: '', status: '' });
  const [load, loader] = useLoader<TournamentList>();

  // Works in two steps: the page is fixed first, and the loader calls the result later with its
  // signal. The filter is the one from when `ask` was made, so a later change can't alter a
  // request already set up.
  const ask = useCallback(
    (page: number) => (signal: AbortSignal) => {
      const { keyword, status } = filter;
      // An empty text spreads to nothing, so its parameter is left out altogether: with no keyword
      // and the status "running", only `page` and `event_status` are passed.
      return getTournamentPage({ page, ...(keyword && { keyword }), ...(status && { event_status: status }) }, signal);
    },
    [filter],
  );
  // Serves a new filter, a repeated search and the retry button alike. The old rows go at once, so
  // results of the last filter never stand under the new one.
  const restart = useCallback(() => void loader.load('first', ask(1), { drop: 'now' }), [ask, loader]);
  // `restart` can be the effect itself because `void` makes it return undefined; a returned
  // promise would be taken for a cleanup function.
  useEffect(restart, [restart]);

  const refresh = () => {
    // A pull is ignored while the loader is busy with anything, be it a first load or a further
    // page.
    if (!loader.busy) void loader.load('refresh', ask(1), { drop: 'now' });
  };
  // Keeps the rows on show while the next page is on its way, unlike the loads of page 1.
  const loadMore = ({ page }: TournamentList) => loader.more(ask(page + 1), appendPage, { drop: 'if it fails' });

  const rows = load.is === 'ready' ? load.data.rows : NO_ROWS;
  // Made for all rows together and looked up by index below, so `keys` and `data` have to come
  // from the same `rows`.
  const keys = useMemo(() => keysOf(rows, (item) => item.comp_id), [rows]);

  // The side padding centres the content while the list itself spans the window: a window of 1000
  // with content of 600 leaves 200 on each side. The footer needs rows, so it never appears along
  // with the empty state, which shows loading and failure.
  return (
    <DarkPage>
      <AppList
        data={rows}
        keyExtractor={(_, index) => keys[index]!}
        renderItem={({ item }) => (
          <TournamentCard
            item={item}
            eventStatusText={statusText(item)}
            compact={width < 390}
            formatTime={formatTournamentDate}
            onDetailPress={openTournament}
            onSignupPress={openTournamentSignup}
          />
        )}
        ItemSeparatorComponent={Gap}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        contentContainerStyle={{
          paddingTop: 12,
          paddingHorizontal: (windowWidth - width) / 2,
          paddingBottom: BOTTOM_NAV_HEIGHT + bottom + 34,
        }}
        refreshing={load.is === 'loading' && load.step === 'refresh'}
        onRefresh={refresh}
        header={
          <View style={styles.head}>
            <Text accessibilityRole="header" style={styles.title}>
              赛事
            </Text>
            <EventsFilter filter={filter} onChange={setFilter} onRepeat={restart} />
          </View>
        }
        ListEmptyComponent={
          <TournamentListState
            loading={load.is === 'loading'}
            error={load.is === 'failed' ? errorText(load.error, '赛事列表加载失败') : ''}
            onRetry={restart}
          />
        }
        footer={
          rows.length > 0 ? (
            <View style={styles.foot}>
              <MoreTournaments load={load} onPress={loadMore} />
            </View>
          ) : null
        }
      />
    </DarkPage>
  );
}

/**
 * Defined outside the screen so that it stays the same component between renders; one written
 * inline would be mounted anew each time.
 */
const Gap = () => <View style={styles.gap} />;

/** What the service's dictionary calls the state of a tournament, or else what the tournament says itself. */
function useStatusText(): (item: TournamentListItem) => string {
  const entries = useDict('comp_event_status');
  // Uses `||`, so an empty label falls back to the tournament's own text as well, for instance
  // while the dictionary has no entry for that status.
  return ({ event_status, event_status_text }) => eventStatusLabel(entries, event_status) || event_status_text;
}

const styles = StyleSheet.create({
  head: { gap: 16, marginBottom: 16 },
  title: { ...TEXT.heading, color: '#FFFFFF', fontWeight: '800', textAlign: 'center' },
  gap: { height: 12 },
  foot: { paddingTop: 16 },
});
