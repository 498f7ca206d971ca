import { type ReactElement, type RefObject, useMemo, useRef, useState } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keysOf } from '@/core/loading/rows';
import { AppList, type AppListRef } from '@/ui/list/list';
import { ListStatus } from '@/ui/list/list-status';
import { getPageContentWidth } from '@/ui/page/page-metrics';

import { type Grid, getCellWidth } from './grid';
import type { Pages } from './use-pages';

export type PagedGridProps<Item> = {
  pages: Pages;
  /** The records of `pages` as they are drawn; the same array for the same records. */
  items: Item[];
  gridOf: (windowWidth: number) => Grid;
  renderCell: (item: Item, width: number) => ReactElement;
  header: ReactElement;
  /** In place of the cells while there are none. */
  empty: ReactElement;
  bottomSpace?: number;
  listRef?: RefObject<AppListRef<Item> | null>;
  refreshing?: boolean;
  onRefresh?: () => void;
};

const NEAR_END = 120;
const STATUS_HEIGHT = 54;

/** A page that is one long grid, and asks for more whenever its end is near. */
export function PagedGrid<Item extends { id: unknown }>(props: PagedGridProps<Item>) {
  const { pages, items, gridOf, renderCell, header, empty, bottomSpace = 24, listRef, ...refresh } = props;
  const ownRef = useRef<AppListRef<Item>>(null);
  const list = listRef ?? ownRef;
  const windowWidth = useWindowDimensions().width;
  const [measuredWidth, setMeasuredWidth] = useState(0);
  const keys = useMemo(() => keysOf(items, ({ id }) => id), [items]);

  const grid = gridOf(windowWidth);
  const pageWidth = measuredWidth || windowWidth;
  const gridWidth = getPageContentWidth(pageWidth);
  const cellWidth = getCellWidth(grid, gridWidth);
  const paddingBottom = bottomSpace + useSafeAreaInsets().bottom;
  // Each cell brings half a gap on either side.
  const sides = { paddingHorizontal: grid.gap / 2 };

  /** A first page that doesn't fill the window can't be scrolled, so a layout asks too. */
  function askNearEnd(offset = list.current?.getAbsoluteLastScrollOffset() ?? 0) {
    if (!list.current) return;
    const cellsEnd = list.current.getFirstItemOffset() + list.current.getChildContainerDimensions().height;
    const left = cellsEnd + STATUS_HEIGHT + paddingBottom - offset - list.current.getWindowSize().height;
    if (left <= NEAR_END) pages.loadMore();
  }

  return (
    <View
      style={styles.page}
      // A covered page measures 0 in a browser.
      onLayout={({ nativeEvent: { layout } }) => layout.width > 0 && setMeasuredWidth(layout.width)}
    >
      <AppList
        {...refresh}
        ref={list}
        data={items}
        numColumns={grid.columns}
        keyExtractor={(_, index) => keys[index]!}
        renderItem={({ item }) => (
          <View style={[sides, { paddingBottom: grid.gap }]}>{renderCell(item, cellWidth)}</View>
        )}
        header={<View style={[styles.header, sides]}>{header}</View>}
        footer={items.length > 0 ? <PagingLine {...pages} /> : <View style={sides}>{empty}</View>}
        contentContainerStyle={{ paddingHorizontal: (pageWidth - gridWidth - grid.gap) / 2, paddingBottom }}
        onScroll={({ nativeEvent }) => askNearEnd(nativeEvent.contentOffset.y)}
        onCommitLayoutEffect={askNearEnd}
      />
    </View>
  );
}

function PagingLine({ isLoadingMore, hasMore }: Pages) {
  if (isLoadingMore) return <ListStatus is="loading" text="加载中..." />;
  return <ListStatus is="end" text={hasMore ? '继续下滑加载' : '没有更多数据了'} />;
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { gap: 14, paddingTop: 14, paddingBottom: 16 },
});
