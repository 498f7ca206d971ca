import Ionicons from '@expo/vector-icons/Ionicons';
import { useRouter } from 'expo-router';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { keysOf, mergeRows } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { goBack } from '@/shell/go-back';
import { AppBackButton } from '@/ui/back-button';
import { AppList } from '@/ui/list';
import { getPageContentWidth } from '@/ui/page-metrics';
import { Text } from '@/ui/text';
import { HOME_LAYOUT, TournamentColors } from '@/ui/tokens';

import { getTournamentListV3 } from './api';
import { HomeTournamentCard } from './home-tournament-card';
import { type Paged, hasMore, readPaged } from './paging';
import type { TournamentListItem } from './records';
import { canSignupHomeTournament } from './signup';
import { type TournamentFilter, TournamentListControls } from './tournament-list-controls';

type List = Paged<TournamentListItem>;

const PAGE_SIZE = 10;
const NO_ROWS: TournamentListItem[] = [];

const idOf = (item: TournamentListItem) => item.comp_id;

const join = (next: List, held: List): List => ({ ...next, rows: mergeRows(held.rows, next.rows, idOf) });

const failureText = (error: unknown) => errorText(error, '赛事加载失败，请重试');

export function TournamentListScreen() {
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const width = getPageContentWidth(useWindowDimensions().width, {
    horizontalInset: 12,
    maxWidth: HOME_LAYOUT.maxWidth,
  });
  const [filter, setFilter] = useState<TournamentFilter>({ keyword: '', status: '' });
  const [load, loader] = useLoader<List>();

  const ask = useCallback(
    (page: number) => async (signal: AbortSignal) => {
      const query = {
        page,
        limit: PAGE_SIZE,
        ...(filter.keyword && { keyword: filter.keyword }),
        ...(filter.status && { event_status: filter.status }),
      };
      return readPaged(await getTournamentListV3(query, { signal }), page, '赛事列表数据异常，请稍后重试');
    },
    [filter],
  );

  useEffect(() => void loader.load('first', ask(1), { drop: 'now' }), [ask, loader]);

  const refresh = () => {
    if (!loader.busy) void loader.load('refresh', ask(1));
  };
  const loadMore = (list: List) => loader.more(ask(list.page + 1), join);

  const open = useCallback(
    (item: TournamentListItem, tab?: 'projects') => {
      if (!item.comp_id) return;
      const tournamentId = String(item.comp_id);
      router.push({ pathname: '/events/detail', params: tab ? { tournamentId, tab } : { tournamentId } });
    },
    [router],
  );
  const openDetail = useCallback((item: TournamentListItem) => open(item), [open]);
  const openSignup = useCallback(
    (item: TournamentListItem) => open(item, canSignupHomeTournament(item) ? 'projects' : undefined),
    [open],
  );

  const rows = load.is === 'ready' ? load.data.rows : NO_ROWS;
  const keys = useMemo(() => keysOf(rows, idOf), [rows]);

  return (
    <View style={styles.page}>
      <View style={{ width }}>
        <View style={styles.header}>
          <AppBackButton
            iconColor={TournamentColors.text}
            style={styles.back}
            onPress={() => goBack(router, '/home')}
          />
          <Text accessibilityRole="header" style={styles.title}>
            赛事
          </Text>
          <View style={styles.balance} />
        </View>
        <TournamentListControls filter={filter} onChange={setFilter} onRepeat={refresh} />
      </View>
      <View style={[styles.list, { width }]}>
        <AppList
          data={rows}
          keyExtractor={(_, index) => keys[index]!}
          renderItem={({ item }) => (
            <HomeTournamentCard item={item} onDetailPress={openDetail} onSignupPress={openSignup} />
          )}
          ItemSeparatorComponent={Gap}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          contentContainerStyle={{ paddingBottom: bottom + 24 }}
          refreshing={isRefreshing(load)}
          onRefresh={refresh}
          header={<Head load={load} onRetry={refresh} />}
          ListEmptyComponent={
            <Empty load={load} isFiltered={!!(filter.keyword || filter.status)} onRetry={refresh} />
          }
          footer={rows.length > 0 ? <Foot load={load} onMore={loadMore} /> : null}
        />
      </View>
    </View>
  );
}

const isRefreshing = (load: Load<List>) =>
  load.is === 'ready' ? load.running === 'refresh' : load.is === 'loading' && load.step === 'refresh';

const Gap = () => <View style={styles.gap} />;

/** The total, or over rows that outlived it the failure of a refresh. */
function Head({ load, onRetry }: { load: Load<List>; onRetry: () => void }) {
  if (load.is !== 'ready') return null;
  if (load.failed?.step === 'refresh' && load.data.rows.length > 0) {
    return (
      <View accessibilityRole="alert" style={styles.notice}>
        <Text style={styles.noticeText}>{failureText(load.failed.error)}</Text>
        <Pressable accessibilityRole="button" hitSlop={10} onPress={onRetry}>
          <Text style={styles.retry}>重试</Text>
        </Pressable>
      </View>
    );
  }
  return load.data.total === null ? null : <Text style={styles.total}>共 {load.data.total} 场赛事</Text>;
}

type EmptyProps = { load: Load<List>; isFiltered: boolean; onRetry: () => void };

function Empty({ load, isFiltered, onRetry }: EmptyProps) {
  if (load.is === 'loading' || (load.is === 'ready' && load.running)) {
    return (
      <View style={styles.state}>
        <ActivityIndicator color={TournamentColors.accent} />
        <Text style={styles.stateText}>赛事加载中</Text>
      </View>
    );
  }
  const failed = load.is === 'failed' ? load : load.failed;
  if (!failed) {
    return (
      <View style={styles.state}>
        <Ionicons name="trophy-outline" size={40} color={TournamentColors.textSoft} />
        <Text style={styles.stateText}>{isFiltered ? '暂无符合条件的赛事' : '暂无赛事'}</Text>
      </View>
    );
  }
  return (
    <View style={styles.state}>
      <Ionicons name="cloud-offline-outline" size={40} color={TournamentColors.textSoft} />
      <Text style={styles.stateText}>{failureText(failed.error)}</Text>
      <Pressable accessibilityRole="button" style={styles.button} onPress={onRetry}>
        <Text style={styles.buttonLabel}>重新加载</Text>
      </Pressable>
    </View>
  );
}

/** Further pages come by this button only. */
function Foot({ load, onMore }: { load: Load<List>; onMore: (list: List) => void }) {
  if (load.is !== 'ready') return null;
  const failed = load.failed?.step === 'more' ? load.failed : null;
  const isLoading = load.running === 'more';
  if (!hasMore(load.data)) return <Text style={styles.end}>已显示全部赛事</Text>;
  return (
    <View style={styles.foot}>
      {failed && (
        <Text accessibilityRole="alert" style={styles.noticeText}>
          {failureText(failed.error)}
        </Text>
      )}
      <Pressable
        accessibilityRole="button"
        disabled={load.running !== undefined}
        style={[styles.button, load.running && styles.buttonWaiting]}
        onPress={() => onMore(load.data)}
      >
        {isLoading && <ActivityIndicator size="small" color={TournamentColors.accentStrong} />}
        <Text style={styles.buttonLabel}>{isLoading ? '正在加载' : failed ? '重试加载' : '加载更多赛事'}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center' },
  header: { flexDirection: 'row', alignItems: 'center', height: 58 },
  back: { borderColor: TournamentColors.line, backgroundColor: TournamentColors.surface },
  title: { flex: 1, color: TournamentColors.text, fontSize: 18, lineHeight: 24, fontWeight: '800', textAlign: 'center' },
  balance: { width: 44 },
  list: { flex: 1 },
  gap: { height: 12 },
  total: { paddingVertical: 10, color: TournamentColors.textMuted, fontSize: 13, lineHeight: 18 },
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginVertical: 8,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: 12,
    backgroundColor: '#FFF1F0',
  },
  noticeText: { flexShrink: 1, flexGrow: 1, color: '#C4383A', fontSize: 13, lineHeight: 18 },
  retry: { color: TournamentColors.accentStrong, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  state: { alignItems: 'center', gap: 12, paddingTop: 96 },
  stateText: { color: TournamentColors.textMuted, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  foot: { alignItems: 'center', gap: 10, paddingTop: 18 },
  button: {
    minWidth: 140,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 20,
    paddingVertical: 10,
    borderRadius: 20,
    backgroundColor: TournamentColors.accentSoft,
  },
  buttonWaiting: { opacity: 0.6 },
  buttonLabel: { color: TournamentColors.accentStrong, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  end: { paddingTop: 18, color: TournamentColors.textSoft, fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
