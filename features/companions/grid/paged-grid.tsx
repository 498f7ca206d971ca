import { type ReactElement, type RefObject, useMemo, useRef, useState } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { lastFailure, runningStep } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { AppList, type AppListRef } from '@/ui/list/list';
import { PagingStatus } from '@/ui/list/paging-status';
import { getPageContentWidth } from '@/ui/page/page-metrics';

import { type Grid, getCellWidth } from './columns';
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
  /** For cells that take no focus: then it is the page that a keyboard scrolls. */
  tabIndex?: 0;
};

const NEAR_END = 120;
const STATUS_HEIGHT = 54;

/** A page that is one long grid, and asks for more whenever its end is near. */
export function PagedGrid<Item extends { id: unknown }>(props: PagedGridProps<Item>) {
  const { pages, items, gridOf, renderCell, header, empty, bottomSpace = 24, listRef, ...scroller } = props;
  const { load, loadMore } = pages;
  const ownRef = useRef<AppListRef<Item>>(null);
  const list = listRef ?? ownRef;
  const askedBelow = useRef<Item[]>(null);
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

  function isNearEnd(offset = list.current?.getAbsoluteLastScrollOffset() ?? 0) {
    if (!list.current) return false;
    const cellsEnd = list.current.getFirstItemOffset() + list.current.getChildContainerDimensions().height;
    return cellsEnd + STATUS_HEIGHT + paddingBottom - offset - list.current.getWindowSize().height <= NEAR_END;
  }

  // After a failure only the user asks again.
  const mayAsk = !runningStep(load) && lastFailure(load)?.step !== 'more';

  /** A first page that doesn't fill the window can't be scrolled. Once for the same cells: a page may bring no others. */
  function askAfterLayout() {
    if (!mayAsk || askedBelow.current === items || !isNearEnd()) return;
    askedBelow.current = items;
    loadMore();
  }

  return (
    <View style={styles.page} onLayout={({ nativeEvent }) => setMeasuredWidth(nativeEvent.layout.width)}>
      <AppList
        {...scroller}
        ref={list}
        data={items}
        numColumns={grid.columns}
        keyExtractor={(_, index) => keys[index]!}
        renderItem={({ item }) => (
          <View style={[sides, { paddingBottom: grid.gap }]}>{renderCell(item, cellWidth)}</View>
        )}
        header={<View style={[styles.header, sides]}>{header}</View>}
        footer={
          items.length > 0 ? (
            <PagingStatus load={load} loading="加载中..." end="没有更多数据了" failed="加载失败" onRetry={loadMore} />
          ) : (
            <View style={sides}>{empty}</View>
          )
        }
        contentContainerStyle={{ paddingHorizontal: (pageWidth - gridWidth - grid.gap) / 2, paddingBottom }}
        onScroll={({ nativeEvent }) => mayAsk && isNearEnd(nativeEvent.contentOffset.y) && loadMore()}
        onCommitLayoutEffect={askAfterLayout}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { gap: 14, paddingTop: 14, paddingBottom: 16 },
});
