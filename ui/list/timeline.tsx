import { useIsFocused } from 'expo-router';
import { type ReactElement, type Ref, useCallback, useEffect, useImperativeHandle, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

import { AppList, type AppListRef } from './list';

/** In visible lengths of the list. */
const NEAR_START = 0.25;
const FROM_THE_END = { startRenderingFromBottom: true };

/** A glide, the list's or the reader's, is over by then. */
const GLIDE_MS = 500;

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
  const movedUpAt = useRef(0);

  const toEnd = useCallback((animated = true) => {
    atEnd.current = true;
    movedUpAt.current = 0;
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

  // The list could follow by itself, but gives up once it is behind. A single row glides in; for more there is no time.
  const grown = useRef({ count: rows.length, at: 0 });
  useEffect(() => {
    const before = grown.current;
    const now = Date.now();
    grown.current = { count: rows.length, at: now };
    if (rows.length <= before.count) return;

    let later: ReturnType<typeof setTimeout>;
    function follow() {
      if (!atEnd.current) return;
      // Pulled back at every row, a reader would never get far enough up to have left the end.
      const stillLeaving = movedUpAt.current + GLIDE_MS - Date.now();
      if (stillLeaving > 0) later = setTimeout(follow, stillLeaving);
      else toEnd(rows.length === before.count + 1 && now - before.at > GLIDE_MS);
    }
    follow();
    return () => clearTimeout(later);
  }, [rows.length, toEnd]);

  function onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const { contentSize, contentOffset, layoutMeasurement: seen } = nativeEvent;
    const below = contentSize.height - contentOffset.y - seen.height;
    // At the very end it was not the reader who moved: the content has shrunk.
    const movedUp = contentOffset.y < offset.current && below > 1;
    offset.current = contentOffset.y;
    if (movedUp) movedUpAt.current = Date.now();
    // In a burst the content grows before the list follows: only scrolling up leaves the end.
    if (below <= nearEnd) atEnd.current = true;
    else if (movedUp) atEnd.current = false;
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
