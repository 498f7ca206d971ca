/*
 * Lists the latest replays under a search box and the hot replays. Two loaders run side by side,
 * one for the list and one for the banners and cards, so a failure or retry in one leaves the
 * other alone. Typing only changes the text; submitting copies it to the keyword and loads page 1
 * again, and later pages are asked for with that same keyword. Each loader's state goes down as
 * one Load value, from which the empty, footer and hot parts choose what to show.
 */
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { clampNumber } from '@/core/clamp';
import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { appendPage, hasMore } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { SearchBar } from '@/ui/controls/search-bar';
import { Dark } from '@/ui/kits';
import { BackToTopButton } from '@/ui/list/back-to-top-button';
import { AppList, type AppListRef, scrollToTop } from '@/ui/list/list';
import { ListStatus } from '@/ui/list/list-status';
import { getPageContentWidth } from '@/ui/page/page-metrics';
import { PageState } from '@/ui/page/page-state';
import { useTopPictureWidth } from '@/ui/page/top-picture';
import { Text } from '@/ui/text';

import { openMatch } from '../open';
import type { TournamentReplay } from '../records';
import { TournamentState } from '../tournament-state';
import { HOT_REPLAYS_HEIGHT, HotReplays } from './hot-replays';
import { BANNER_RATIO, BannerCarousel } from './replay-banner';
import { ReplayRow } from './replay-row';
import { type Replays, loadHotReplays, loadLatestReplays } from './replays';

const BANNER_SLIDES = 3;
const GAP = 16;
/**
 * One shared array for having no rows: a fresh [] on each render would make the memos below run
 * again every time.
 */
const NO_ROWS: TournamentReplay[] = [];

/**
 * Lives outside the component so that its identity never changes, which the memoised ReplayRow
 * needs to skip renders.
 */
const open = (replay: TournamentReplay) => openMatch(replay, 'replay');

export function EventsReplayScreen() {
  const { bottom } = useSafeAreaInsets();
  const windowWidth = useWindowDimensions().width;
  const width = getPageContentWidth(windowWidth);
  const list = useRef<AppListRef<TournamentReplay>>(null);
  const [load, loader] = useLoader<Replays>();
  const [hot, hotLoader] = useLoader<Replays>();
  const [text, setText] = useState('');
  /** The search that the list shows: what is typed joins it only when it is submitted. */
  const keyword = useRef('');

  // Reads the keyword from the ref at the moment of the call, so a new search needs no new
  // callback, and the effect below does not run again because of one.
  const loadFirst = useCallback(
    () => loader.load('first', loadLatestReplays(1, keyword.current), { drop: 'if it fails' }),
    [loader],
  );
  useEffect(() => void loadFirst(), [loadFirst]);

  const loadHot = useCallback(() => void hotLoader.load('first', loadHotReplays(1)), [hotLoader]);
  const loadMoreHot = (held: Replays) => void hotLoader.more(loadHotReplays(held.page + 1), appendPage);
  useEffect(loadHot, [loadHot]);

  // The ref has to be set before loadFirst, which reads it at once.
  function search(input: string) {
    keyword.current = input.trim();
    void loadFirst();
  }
  // Passes '' itself, because text still holds the old input until the next render.
  function clear() {
    setText('');
    search('');
  }

  const loadMore = (held: Replays) => void loader.more(loadLatestReplays(held.page + 1, keyword.current), appendPage);
  // Does nothing after a failed page: otherwise scrolling to the end would ask again and again,
  // while the footer already offers a retry.
  function reachEnd() {
    if (load.is === 'ready' && !load.failed && hasMore(load.data)) loadMore(load.data);
  }

  const rows = load.is === 'ready' ? load.data.rows : NO_ROWS;
  // The keys are worked out for the whole list at once and looked up by index, so they must come
  // from the same rows that the list gets.
  const keys = useMemo(() => keysOf(rows, (replay) => replay.s_id), [rows]);
  // About a third of the width, within limits: 390 gives 120.9, 300 gives 93 and is raised to 96,
  // 500 gives 155 and is cut to 132.
  const imageWidth = clampNumber(0.31 * width, 96, 132);

  return (
    <View style={styles.page}>
      <AppList
        ref={list}
        data={rows}
        keyExtractor={(_, index) => keys[index]!}
        renderItem={({ item }) => <ReplayRow item={item} imageWidth={imageWidth} onPress={open} />}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        contentContainerStyle={{ paddingHorizontal: (windowWidth - width) / 2, paddingBottom: bottom + 100 }}
        onEndReachedThreshold={0.3}
        onEndReached={reachEnd}
        header={
          <View style={styles.header}>
            <Text accessibilityRole="header" style={styles.title}>
              赛事回放
            </Text>
            <SearchBar
              placeholder="搜索赛事回放"
              value={text}
              clearLabel="清除回放搜索"
              onChangeText={setText}
              onSubmit={() => search(text)}
              onClear={clear}
            />
            <Popular load={hot} width={width} onPress={open} onRetry={loadHot} onMore={loadMoreHot} />
          </View>
        }
        ListEmptyComponent={<Empty load={load} onRetry={() => void loadFirst()} />}
        footer={rows.length > 0 ? <Foot load={load} onMore={loadMore} /> : null}
      />
      {load.is !== 'failed' && <BackToTopButton bottom={bottom + 110} onPress={() => scrollToTop(list.current)} />}
    </View>
  );
}

type PopularProps = {
  load: Load<Replays>;
  width: number;
  onPress: (replay: TournamentReplay) => void;
  onRetry: () => void;
  onMore: (held: Replays) => void;
};

/** The hot replays: the first ones as banners, all of them as cards. */
function Popular({ load, width, onPress, onRetry, onMore }: PopularProps) {
  const held = load.is === 'ready' && load.data.rows.length > 0 ? load.data : null;
  const rows = held?.rows ?? NO_ROWS;
  // BannerCarousel restarts its wait on a new array, so the slice is kept until the rows change.
  const banners = useMemo(() => rows.slice(0, BANNER_SLIDES), [rows]);
  const bannerWidth = useTopPictureWidth(width, BANNER_RATIO);
  // Keeps the rows below from jumping under a finger.
  if (load.is === 'loading') {
    return <View style={[styles.placeholder, { width: bannerWidth, height: bannerWidth / BANNER_RATIO }]} />;
  }

  // Either the first load failed, or a later one did while there is data. If rows are held, the
  // cards stay and the retry asks for the next page only.
  const failed = load.is === 'failed' ? load : load.failed;
  return (
    <>
      <BannerCarousel items={banners} width={bannerWidth} onPress={onPress} />
      {failed && (
        <TournamentState
          icon="alert-circle-outline"
          title={errorText(failed.error, '热门回放加载失败')}
          actionLabel="重新加载热门回放"
          onActionPress={() => (held ? onMore(held) : onRetry())}
        />
      )}
      {held && (
        <HotReplays
          items={rows}
          width={width}
          isLoadingMore={load.is === 'ready' && load.running === 'more'}
          onPress={onPress}
          onEndReached={() => hasMore(held) && onMore(held)}
        />
      )}
    </>
  );
}

/**
 * While a new search runs over an empty result, the loading state shows instead of the notice that
 * there is nothing.
 */
function Empty({ load, onRetry }: { load: Load<Replays>; onRetry: () => void }) {
  if (load.is === 'failed') {
    const title = errorText(load.error, '加载失败');
    return <TournamentState icon="alert-circle-outline" title={title} actionLabel="重试" onActionPress={onRetry} />;
  }
  if (load.is === 'ready' && !load.running) return <TournamentState icon="video-outline" title="暂无回放数据" />;
  return <PageState is="loading" kit={Dark} text="回放加载中" />;
}

/**
 * Stays blank while there are more pages and none is being loaded, since scrolling starts the next
 * one.
 */
function Foot({ load, onMore }: { load: Load<Replays>; onMore: (held: Replays) => void }) {
  if (load.is !== 'ready') return null;
  if (load.failed) {
    const text = errorText(load.failed.error, '加载失败');
    return <ListStatus is="failed" text={text} retryLabel="重新加载" onRetry={() => onMore(load.data)} />;
  }
  if (load.running === 'more') return <ListStatus is="loading" text="加载更多" />;
  return hasMore(load.data) ? null : <ListStatus is="end" text="没有更多数据了" />;
}

/**
 * The placeholder's bottom margin stands for the cards that will follow the banner: their height
 * plus the one gap between the two.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { gap: GAP, paddingTop: 12, paddingBottom: 12 },
  title: { color: '#F4F0FF', fontSize: 22, lineHeight: 30, fontWeight: '900' },
  placeholder: {
    alignSelf: 'center',
    marginBottom: GAP + HOT_REPLAYS_HEIGHT,
    borderRadius: 16,
    backgroundColor: '#0B1126',
  },
});
