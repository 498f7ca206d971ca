import { useIsFocused } from 'expo-router';
import { type ReactElement, type Ref, useCallback, useEffect, useImperativeHandle, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

import { AppList, type AppListRef } from './list';

/** Both in visible lengths of the list. */
const NEAR_START = 0.25;
const FROM_THE_END = { startRenderingFromBottom: true, autoscrollToBottomThreshold: 0.2 };

/** In rows. */
const BURST = 5;

export type TimelineRef = { toEnd: (animated?: boolean) => void; atEnd: () => boolean };

type TimelineProps<T> = {
  ref?: Ref<TimelineRef>;
  /** Oldest first. */
  rows: T[];
  keyOf: (row: T, index: number) => string;
  draw: (info: { item: T; index: number }) => ReactElement;
  /** Rows of one kind are reused for each other. */
  kindOf?: (row: T) => string | undefined;
  /** Above the first row. Give it one height, or the rows move when it changes. */
  head?: ReactElement;
  /** How many pixels from its end the list still counts as standing there. */
  nearEnd?: number;
  /** The start is near. Comes many times: the caller decides whether to load. */
  onStart?: () => void;
  /** At every scroll. */
  onAtEnd?: (atEnd: boolean) => void;
};

/**
 * A list that grows at its end, like a conversation. It opens on its last row, follows new rows while
 * the reader is there, and keeps the place when older ones are put in front. Mount it with its first
 * rows, and call `toEnd(false)` after replacing them.
 */
export function Timeline<T>({
  ref,
  rows,
  keyOf,
  draw,
  kindOf,
  head,
  nearEnd = 96,
  onStart,
  onAtEnd,
}: TimelineProps<T>) {
  const list = useRef<AppListRef<T>>(null);
  const atEnd = useRef(true);
  const offset = useRef(0);

  const toEnd = useCallback((animated = true) => {
    atEnd.current = true;
    requestAnimationFrame(() => list.current?.scrollToEnd({ animated }));
  }, []);
  useImperativeHandle(ref, () => ({ toEnd, atEnd: () => atEnd.current }), [toEnd]);

  const stayAtEnd = useCallback(() => {
    if (atEnd.current) toEnd(false);
  }, [toEnd]);

  // While a browser hides the covered list, scrolling it does nothing.
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) stayAtEnd();
  }, [isFocused, stayAtEnd]);

  // By itself the list glides after new rows, and loses the end when many come at once.
  const count = useRef(rows.length);
  useEffect(() => {
    if (rows.length - count.current > BURST) stayAtEnd();
    count.current = rows.length;
  }, [rows.length, stayAtEnd]);

  function onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const { contentSize, contentOffset, layoutMeasurement: seen } = nativeEvent;
    if (!seen.height) return;
    // In a burst the content grows before the list follows: only scrolling up leaves the end.
    if (contentSize.height - contentOffset.y - seen.height <= nearEnd) atEnd.current = true;
    else if (contentOffset.y < offset.current) atEnd.current = false;
    offset.current = contentOffset.y;
    onAtEnd?.(atEnd.current);
  }

  // The list tells once that its start is near; after a failed page only the reader's next try asks again.
  function askAgain() {
    const shown = list.current;
    if (shown && shown.getAbsoluteLastScrollOffset() <= NEAR_START * shown.getWindowSize().height) onStart?.();
  }

  return (
    <AppList
      ref={list}
      data={rows}
      keyExtractor={keyOf}
      renderItem={draw}
      getItemType={kindOf}
      header={head}
      keyboardShouldPersistTaps="handled"
      maintainVisibleContentPosition={FROM_THE_END}
      onStartReachedThreshold={NEAR_START}
      onStartReached={onStart}
      onScroll={onScroll}
      onLayout={stayAtEnd}
      onScrollBeginDrag={askAgain}
      onTouchMove={askAgain}
      onWheel={askAgain}
    />
  );
}
