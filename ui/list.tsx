import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { type ReactElement, type Ref, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { AppRefreshControl, AppRefreshIndicator, REFRESH_COLOR, useAppRefreshIndicator } from './refresh';
import { Text } from './text';
import { WhileSeen } from './while-seen';

const SHOW_NEW_ROWS = { disabled: true };

export type AppListRef<T> = FlashListRef<T>;

/** What stands under the last row, in the screen's own words. */
export type ListFooter =
  | { is: 'loading' | 'end'; text: string }
  | { is: 'failed'; text: string; onRetry: () => void };

type AppListProps<T> = Omit<
  FlashListProps<T>,
  'refreshControl' | 'ListHeaderComponent' | 'ListFooterComponent' | 'onRefresh' | 'refreshing' | 'inverted'
> & {
  ref?: Ref<AppListRef<T>>;
  /** The top of the page, which scrolls with the rows; an element, so that it keeps its state. */
  header?: ReactElement;
  footer?: ListFooter | ReactElement | null;
  refreshing?: boolean;
  onRefresh?: () => void;
  /** In a browser, where a mouse scrolls without dragging. */
  onWheel?: () => void;
};

/**
 * The list under every long page; it fills its parent, which must not scroll itself.
 * - It draws the rows in sight and reuses them: make them `memo`, and reset their state with their item.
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
  onScroll,
  ...rest
}: AppListProps<T>) {
  const [isAtTop, setIsAtTop] = useState(true);
  const follow: typeof onScroll = (event) => {
    setIsAtTop(event.nativeEvent.contentOffset.y <= 0);
    onScroll?.(event);
  };
  const refresh = useAppRefreshIndicator({ onRefresh, onScroll: follow, refreshing });
  return (
    <WhileSeen>
      <FlashList
        showsVerticalScrollIndicator={false}
        {...rest}
        {...refresh.webRefreshGestureHandlers}
        maintainVisibleContentPosition={maintainVisibleContentPosition ?? (isAtTop ? SHOW_NEW_ROWS : undefined)}
        scrollEventThrottle={16}
        onScroll={refresh.handleRefreshScroll}
        refreshControl={onRefresh && <AppRefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
        ListHeaderComponent={
          <>
            <AppRefreshIndicator visible={refresh.showRefreshIndicator} />
            {header}
          </>
        }
        ListFooterComponent={footer && 'is' in footer ? <Footer {...footer} /> : footer}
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

function Footer(footer: ListFooter) {
  if (footer.is === 'failed') {
    return (
      <Pressable accessibilityRole="button" style={styles.footer} onPress={footer.onRetry}>
        <Text style={[styles.text, styles.failed]}>{footer.text}</Text>
      </Pressable>
    );
  }
  return (
    <View style={styles.footer}>
      {footer.is === 'loading' && <ActivityIndicator size="small" color={REFRESH_COLOR} />}
      <Text style={styles.text}>{footer.text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingVertical: 18,
  },
  // Both can be read on light pages and on dark ones.
  text: { color: '#7C86A5', fontSize: 13, lineHeight: 18 },
  failed: { color: '#8B5CF6' },
});
