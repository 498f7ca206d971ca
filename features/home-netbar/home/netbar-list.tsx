/*
 * Draws the netbar side of the home screen as one scrolling list, whose header carries the top
 * bar, banners, failures and loading words. The hook brings the venues of the region; they become
 * rows with a lower-cased search text, and the deferred query filters those rows on the device.
 * The regions of the loaded page go up to the parent and are taken back when that page goes.
 * Refreshing and loading a further page go back into the same hook.
 */
import { type ComponentProps, type ReactNode, useCallback, useDeferredValue, useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { AdministrativeRegion } from '@/core/api/regions';
import { keysOf } from '@/core/loading/rows';
import { fetchScreen } from '@/shell/screen-code';
import { Home } from '@/ui/kits';
import { AppList } from '@/ui/list/list';
import { LoadMore } from '@/ui/list/load-more';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import { HomeHeroCarousel } from '../hero-carousel';
import { IconButton } from '../panel-pieces';
import type { NetbarVenue } from '../records';
import { useNetbarList } from './use-netbar-list';
import { VenueRow } from './venue-row';

type Row = { key: string; venue: NetbarVenue; text: string };

type HomeNetbarLiveProps = {
  query: string;
  /**
   * A new object starts the load over even if its codes are the same, so it has to stay stable
   * between renders.
   */
  region: AdministrativeRegion;
  /** Of the content. */
  width: number;
  /** The list is the scrolling page of its side: it takes the screen's top bar, insets and pull. */
  topBar: ReactNode;
  /**
   * Spread into the list first, so the props set here, such as the data and the header, win over
   * the same ones in it.
   */
  frame: Partial<ComponentProps<typeof AppList<Row>>>;
  /** The regions that have venues, and none once the venues are dropped. */
  onRegionsChange?: (rows: AdministrativeRegion[]) => void;
  /**
   * Called after the login prompt has been shown, when a load ended for want of a login.
   */
  onLoginNeeded?: () => void;
};

/**
 * Joins the searchable fields once for each venue, so that typing costs no more than an
 * `includes`. No venues, as before the first page, give no rows.
 */
function toRows(venues: NetbarVenue[] = []): Row[] {
  const keys = keysOf(venues, (venue) => venue.id);
  return venues.map((venue, index) => ({
    key: keys[index]!,
    venue,
    text: [venue.venue_no, venue.venue_name, venue.address, venue.intro, ...venue.tags].join(' ').toLowerCase(),
  }));
}

/** The service filters by region; the search text filters only what has been loaded. */
export function HomeNetbarLive({ query, region, width, topBar, frame, ...on }: HomeNetbarLiveProps) {
  const { onRegionsChange, onLoginNeeded } = on;
  const { load, page, ads, busy, canOpen, error, refresh, more } = useNetbarList(region, onLoginNeeded);
  const { items, regions } = page ?? {};

  // A venue's page is what comes next.
  useEffect(() => void fetchScreen('/netbar/[venueNo]'), []);

  // The cleanup reports an empty list when the page is dropped or the list unmounts. A further
  // page keeps the same `regions` array and does not run this again, but a callback that is new in
  // each render would.
  useEffect(() => {
    if (!regions) return;
    onRegionsChange?.(regions);
    return () => onRegionsChange?.([]);
  }, [regions, onRegionsChange]);

  // A typed letter shows first, the rows follow.
  const search = useDeferredValue(query.trim().toLowerCase());
  // Kept apart from the filter, so that the texts are rebuilt for new items and not for each
  // letter.
  const loaded = useMemo(() => toRows(items), [items]);
  // An empty search keeps all the rows, since every string includes ''.
  const rows = useMemo(() => loaded.filter(({ text }) => text.includes(search)), [loaded, search]);

  const scale = width / HOME_LAYOUT.referenceWidth;
  // Changes only with the scale or `canOpen`, and hands on the venue object itself, so that the
  // memo of a row can skip it.
  const renderItem = useCallback(
    ({ item }: { item: Row }) => <VenueRow venue={item.venue} scale={scale} disabled={!canOpen} />,
    [scale, canOpen],
  );

  // Without a page the failure stands alone, since the words for an empty list wait for one. The
  // button for more compares the loaded venues with the total, not the filtered rows, so it stays
  // when a search matches nothing.
  return (
    <AppList
      {...frame}
      data={rows}
      keyExtractor={keyOf}
      renderItem={renderItem}
      drawDistance={DRAW_DISTANCE}
      keyboardShouldPersistTaps="handled"
      header={
        <>
          {topBar}
          {ads && <HomeHeroCarousel homeData={ads} width={width} appearance="light" />}
          {!!error && <Failure text={error} isAlone={!page} onRetry={refresh} />}
          <View style={styles.gap}>{busy && rows.length > 0 && <Text style={styles.reading}>{READING}</Text>}</View>
          {rows.length === 0 && busy && <PageState is="loading" kit={Home} text={READING} />}
          {rows.length === 0 && !busy && page && <NoRows hasQuery={query !== ''} />}
        </>
      }
      footer={
        <>
          <Links canOpen={canOpen} busy={busy} onRefresh={refresh} />
          {page && page.items.length < page.total && (
            <LoadMore kit={Home} load={load} label="加载更多门店" onMore={more} />
          )}
        </>
      }
    />
  );
}

/** Short, since every typed letter may redraw all the rows that are mounted. */
const DRAW_DISTANCE = 120;
const READING = '正在读取…';
const keyOf = ({ key }: Row) => key;

/**
 * Over a loaded page the failure is one line without a button; the refresh icon under the list is
 * then the way to try again.
 */
function Failure({ text, isAlone, onRetry }: { text: string; isAlone: boolean; onRetry: () => void }) {
  if (isAlone) return <PageState is="failed" kit={Home} text={text} actionLabel="重试" onActionPress={onRetry} />;
  return (
    <View style={styles.error}>
      <Home.ErrorLine text={text} />
    </View>
  );
}

function NoRows({ hasQuery }: { hasQuery: boolean }) {
  return hasQuery ? (
    <PageState is="empty" kit={Home} icon="search-outline" text="已加载门店中暂无匹配，可继续加载更多门店" />
  ) : (
    <PageState is="empty" kit={Home} icon="storefront-outline" text="暂无营业中的入驻网吧" />
  );
}

/**
 * Refreshing does not depend on `canOpen`, so it still works when the account could not be read.
 */
function Links({ canOpen, busy, onRefresh }: { canOpen: boolean; busy: boolean; onRefresh: () => void }) {
  return (
    <View style={styles.links}>
      <Home.Button
        look="word"
        label="我的抽奖记录 ›"
        disabled={!canOpen}
        onPress={() => openRoute('/netbar/records')}
      />
      <IconButton icon="refresh" label="刷新网吧列表" disabled={busy} onPress={onRefresh} />
    </View>
  );
}

const styles = StyleSheet.create({
  error: { alignItems: 'center', marginTop: HOME_LAYOUT.gap },
  // The word of a running load fits into the gap above the rows, so that they stay where they are.
  gap: { minHeight: 16 },
  reading: { ...TEXT.caption, color: HOME_COLORS.secondary, textAlign: 'center' },
  links: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginBottom: 4,
    paddingLeft: 8,
  },
});
