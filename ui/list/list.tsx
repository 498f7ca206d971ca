import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { type ReactElement, type Ref, useCallback } from 'react';
import { Platform, type RefreshControlProps } from 'react-native';

import { ScrollView } from '../page/scroll-view';
import { WhileSeen } from '../page/while-seen';
import { AppRefreshControl, AppRefreshIndicator, useAppRefreshIndicator } from './refresh';
import { Row } from './row';

const SHOW_NEW_ROWS = { disabled: true };
/** On a phone the list brings its own. */
const BROWSER_SCROLL_VIEW = Platform.OS === 'web' ? ScrollView : undefined;

export type AppListRef<T> = FlashListRef<T>;

type AppListProps<T> = Omit<
  FlashListProps<T>,
  'refreshControl' | 'ListHeaderComponent' | 'ListFooterComponent' | 'onRefresh' | 'refreshing' | 'inverted'
> & {
  ref?: Ref<AppListRef<T>>;
  /** The top of the page, which scrolls with the rows; an element, so that it keeps its state. */
  header?: ReactElement;
  /** Under the last row; `ListStatus` tells of a further page. */
  footer?: ReactElement | null;
  refreshing?: boolean;
  onRefresh?: () => void;
  /** Of the sign that a phone shows during a pull. */
  refreshLook?: Pick<RefreshControlProps, 'tintColor' | 'colors' | 'progressBackgroundColor'>;
  /** In a browser, where a mouse scrolls without dragging. */
  onWheel?: () => void;
};

/**
 * The list under every long page; it fills its parent, which must not scroll itself.
 * - It draws the rows in sight and reuses them: make them `memo`, reset their state with their item, and
 *   show their pictures with `RowPicture`.
 * - Give it the array that the loader holds: one made anew while drawing lets it report its end again.
 * - With a `keyExtractor` of unique keys the reader keeps the place when rows are added above, but in
 *   `masonry`, where they move between the columns. Whoever stands at the top sees what is new.
 * - A conversation starts at its end with `startRenderingFromBottom` in `maintainVisibleContentPosition`:
 *   an inverted list would turn the mouse's wheel around in a browser.
 */
export function AppList<T>({
  maintainVisibleContentPosition,
  header,
  footer,
  refreshing = false,
  onRefresh,
  refreshLook,
  onScroll,
  keyExtractor,
  getItemType,
  renderItem,
  ...rest
}: AppListProps<T>) {
  const draw = useCallback<NonNullable<typeof renderItem>>(
    (row) => (row.item === undefined || !renderItem ? null : renderItem(row)),
    [renderItem],
  );
  const refresh = useAppRefreshIndicator({ onRefresh, onScroll, refreshing });
  return (
    <WhileSeen>
      <FlashList<T>
        showsVerticalScrollIndicator={false}
        {...rest}
        // The list asks for rows that it hasn't got: when covered, for those it has lost, and after a drawing that was
        // interrupted (`useDeferredValue`), for those that are still to come.
        renderItem={draw}
        keyExtractor={
          keyExtractor && ((item, index) => (item === undefined ? `gone-${index}` : keyExtractor(item, index)))
        }
        getItemType={
          getItemType && ((item, ...place) => (item === undefined ? undefined : getItemType(item, ...place)))
        }
        CellRendererComponent={Row}
        renderScrollComponent={BROWSER_SCROLL_VIEW}
        {...refresh.webRefreshGestureHandlers}
        maintainVisibleContentPosition={maintainVisibleContentPosition ?? (refresh.isAtTop ? SHOW_NEW_ROWS : undefined)}
        scrollEventThrottle={16}
        onScroll={refresh.handleRefreshScroll}
        refreshControl={
          onRefresh && <AppRefreshControl {...refreshLook} refreshing={refreshing} onRefresh={onRefresh} />
        }
        ListHeaderComponent={
          <>
            <AppRefreshIndicator visible={refresh.showRefreshIndicator} />
            {header}
          </>
        }
        ListFooterComponent={footer}
      />
    </WhileSeen>
  );
}

/**
 * Back to the very top of the page, with animation. A plain scroll to 0 would stop, in a browser, where
 * it meets rows that were never measured.
 */
export function scrollToTop<T>(list: AppListRef<T> | null) {
  if (list?.props.data?.length) {
    void list.scrollToIndex({ index: 0, viewOffset: -list.getFirstItemOffset(), animated: true });
  } else {
    list?.scrollToOffset({ offset: 0, animated: true });
  }
}
