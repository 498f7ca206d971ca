import { type RefObject, useRef } from 'react';
import { type GestureResponderEvent } from 'react-native';

const PULL_DISTANCE = 64;
const TOP_TOLERANCE = 2;

type RefreshGestureOptions = {
  onRefresh?: () => void;
  refreshing: boolean;
  /** How far the content is scrolled. */
  offset: RefObject<number>;
  setPulled: (pulled: boolean) => void;
};

/** A browser has no refresh control: a finger that pulls the resting content down and lifts refreshes. */
export function useRefreshGesture({ onRefresh, refreshing, offset, setPulled }: RefreshGestureOptions) {
  const start = useRef<{ pageX: number; pageY: number } | null>(null);
  if (!onRefresh) return {};

  const isPull = ({ nativeEvent }: GestureResponderEvent) => {
    const finger = nativeEvent.changedTouches[0];
    if (!start.current || !finger) return false;
    const down = finger.pageY - start.current.pageY;
    // A swipe through the pages of a carousel may sink as well.
    return down >= PULL_DISTANCE && down > Math.abs(finger.pageX - start.current.pageX);
  };
  const end = () => {
    start.current = null;
    setPulled(false);
  };

  return {
    onTouchStart: (event: GestureResponderEvent) => {
      const [finger, second] = event.nativeEvent.touches;
      const counts = finger && !second && offset.current <= TOP_TOLERANCE && isOnContent(event);
      start.current = counts ? { pageX: finger.pageX, pageY: finger.pageY } : null;
    },
    onTouchMove: (event: GestureResponderEvent) => {
      if (start.current) setPulled(isPull(event));
    },
    onTouchEnd: (event: GestureResponderEvent) => {
      const pulled = isPull(event);
      end();
      if (pulled && !refreshing) onRefresh();
    },
    onTouchCancel: end,
  };
}

/** React also reports touches on the dialogs that a page opened, though they lie in windows of their own. */
const isOnContent = ({ currentTarget, target }: GestureResponderEvent) =>
  (currentTarget as unknown as Node).contains(target as unknown as Node);
