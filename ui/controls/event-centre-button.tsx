import { Image } from 'expo-image';
import { useMemo, useRef, useState } from 'react';
import {
  type GestureResponderEvent,
  PanResponder,
  Pressable,
  StyleSheet,
  View,
  useWindowDimensions,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { openRoute } from '../page/open-route';
import { getPageContentWidth } from '../page/page-metrics';
import { getTabPageBottom } from '../tokens';

const SIZE = 76;
const PEEK_OFFSET = SIZE / 2;
const OUT_GAP = 8;
const BOTTOM_BASE = 88;
const BOTTOM_GAP = 14;
const SWIPE_THRESHOLD = 18;

/** Rests half hidden beside the page: the first tap brings it out, the second opens the event centre. */
export function EventCenterFloatingButton() {
  const { width } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const [isOut, setIsOut] = useState(false);
  const touchedAt = useRef(0);

  const { panHandlers } = useMemo(
    () =>
      PanResponder.create({
        onMoveShouldSetPanResponder: (_, { dx }) => isOut && dx > SWIPE_THRESHOLD,
        // Here `dx` counts anew from where the swipe was taken, which lies beyond the threshold.
        onPanResponderRelease: (_, { dx }) => {
          if (dx >= 0) setIsOut(false);
        },
      }),
    [isOut],
  );

  /** In a browser the press itself begins a moment later, when a quick swipe is over. */
  function rememberTouch({ nativeEvent }: GestureResponderEvent) {
    touchedAt.current = nativeEvent.pageX;
    return false;
  }

  function press({ nativeEvent }: GestureResponderEvent) {
    // A short drag ends as a press, and in a browser so does every drag of the mouse.
    if (Math.abs(nativeEvent.pageX - touchedAt.current) > SWIPE_THRESHOLD) return;
    if (isOut) openRoute('/events');
    else setIsOut(true);
  }

  const margin = Math.max(0, (width - getPageContentWidth(width)) / 2);
  // A phone's margin is too narrow for half of it, which would then cover what stands at the edge of the page.
  const tucked = margin < PEEK_OFFSET ? -PEEK_OFFSET : margin - PEEK_OFFSET;
  const place = {
    right: isOut ? margin + OUT_GAP : tucked,
    // From the window's end, while it hangs on the page's.
    bottom: BOTTOM_BASE + Math.max(0, bottom) + BOTTOM_GAP - getTabPageBottom(bottom),
  };

  return (
    <View style={styles.layer} onStartShouldSetResponderCapture={rememberTouch}>
      <View style={[styles.place, place]} {...panHandlers}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="进入赛事中心"
          style={({ pressed }) => [styles.button, pressed && styles.pressed]}
          onPress={press}
        >
          <Image
            accessibilityLabel=""
            accessible={false}
            draggable={false}
            source={require('@/assets/images/event-centre.png')}
            contentFit="contain"
            style={styles.picture}
          />
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Cut off at the window, or a browser would let the page scroll sideways to the hidden half.
  layer: { ...StyleSheet.absoluteFill, zIndex: 10, overflow: 'hidden', pointerEvents: 'box-none' },
  place: { position: 'absolute' },
  button: {
    width: SIZE,
    height: SIZE,
    borderRadius: 22,
    boxShadow: '0 6px 16px rgba(74, 18, 196, 0.32)',
  },
  pressed: { opacity: 0.84, transform: [{ scale: 0.98 }] },
  picture: { width: SIZE, height: SIZE, borderRadius: 22 },
});
