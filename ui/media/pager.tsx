import { useIsFocused } from 'expo-router';
import { Fragment, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

import { keysOf } from '@/core/loading/rows';

type PagerProps<T> = {
  items: T[];
  idOf: (item: T) => string | number | undefined;
  /** A slide sizes itself: `width` wide, and as high as the frame. */
  renderSlide: (item: T) => ReactNode;
  width: number;
  /** Without it only a swipe changes the slide. */
  advanceMs?: number;
  /** Without it the next slide is simply there. */
  glides?: boolean;
  /** A new value starts the wait for the next slide anew, as a new number of slides does. */
  restartOn?: unknown;
  /** Added to the styles of the dots, which are white and stand at the bottom centre. */
  look?: Partial<Record<'dots' | 'dot' | 'currentDot', StyleProp<ViewStyle>>>;
};

/** Slides that fill the caller's frame and go on by themselves; a swipe changes the slide, not the time of the next. */
export function Pager<T>(props: PagerProps<T>) {
  const { items, idOf, renderSlide, width, advanceMs, glides = false, restartOn, look } = props;
  // A browser can't scroll a covered screen: the dots would go on without the pictures.
  const isFocused = useIsFocused();
  const strip = useRef<ScrollViewInstance>(null);
  const [index, setIndex] = useState(0);
  const count = items.length;
  const current = index < count ? index : Math.max(0, count - 1);

  const advance = useEffectEvent(() => {
    const next = (current + 1) % count;
    strip.current?.scrollTo({ x: next * width, animated: glides });
    // After a glide the dots follow as they do after a swipe.
    if (!glides) setIndex(next);
  });
  useEffect(() => {
    if (count < 2 || !isFocused || !advanceMs) return;
    const timer = setInterval(() => advance(), advanceMs);
    return () => clearInterval(timer);
  }, [count, isFocused, advanceMs, restartOn]);

  const align = useEffectEvent(() => strip.current?.scrollTo({ x: current * width, animated: false }));
  useEffect(() => {
    if (isFocused) align();
  }, [width, count, isFocused]);

  // Browsers tell of no end of a swipe: the strip rests where a slide fills it.
  function follow({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const position = nativeEvent.contentOffset.x / width;
    const nearest = Math.round(position);
    if (isFocused && Math.abs(position - nearest) < 0.01) setIndex(Math.max(0, nearest));
  }

  const keys = keysOf(items, idOf);
  return (
    <>
      <ScrollView
        ref={strip}
        testID="pager"
        role="group"
        accessibilityLabel="轮播图"
        tabIndex={0}
        horizontal
        pagingEnabled
        disableIntervalMomentum
        bounces={false}
        overScrollMode="never"
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={follow}
      >
        {items.map((item, place) => (
          <Fragment key={keys[place]}>{renderSlide(item)}</Fragment>
        ))}
      </ScrollView>
      {count > 1 && (
        <View style={[styles.dots, look?.dots]}>
          {keys.map((key, place) => (
            <View
              key={key}
              testID="pager-dot"
              style={[styles.dot, look?.dot, place === current && [styles.currentDot, look?.currentDot]]}
            />
          ))}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  dots: { position: 'absolute', bottom: 10, alignSelf: 'center', flexDirection: 'row', gap: 5, pointerEvents: 'none' },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: 'rgba(255, 255, 255, 0.6)' },
  currentDot: { width: 18, backgroundColor: '#FFFFFF' },
});
