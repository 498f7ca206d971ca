import { useEffect, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  RefreshControl,
  type RefreshControlProps,
  StyleSheet,
  View,
} from 'react-native';

import { Text } from '../text';
import { useRefreshGesture } from './refresh-gesture';

export const REFRESH_COLOR = '#A875FF';
export const REFRESH_BACKGROUND_COLOR = '#101735';

const PULL_OFFSET = -14;
const DOTS = ['.', '..', '...'];
const DOT_MS = 400;

/** The platform's own control, in the colours of the app. */
export function AppRefreshControl(props: RefreshControlProps) {
  return (
    <RefreshControl
      tintColor={REFRESH_COLOR}
      colors={[REFRESH_COLOR]}
      progressBackgroundColor={REFRESH_BACKGROUND_COLOR}
      {...props}
    />
  );
}

/** The same for the refresh slot of a list, in the colours given or else the platform's. */
export const createAppRefreshControl = (options: RefreshControlProps) => <RefreshControl {...options} />;

type ScrollHandler = (event: NativeSyntheticEvent<NativeScrollEvent>) => void;

type RefreshIndicatorOptions = { onRefresh?: () => void; onScroll?: ScrollHandler; refreshing: boolean };

/** When a scrolling view shows the refresh pill, and the handlers that the view must carry for it. */
export function useAppRefreshIndicator({ onRefresh, onScroll, refreshing }: RefreshIndicatorOptions) {
  const [pulled, setPulled] = useState(false);
  const offset = useRef(0);
  const [isAtTop, setIsAtTop] = useState(true);
  // Above scrolled content the pill would be out of sight, and move what is read. It neither comes nor goes midway.
  const [run, setRun] = useState({ refreshing, isSeen: true });
  if (run.refreshing !== refreshing) setRun({ refreshing, isSeen: isAtTop });

  const handleRefreshScroll: ScrollHandler = (event) => {
    offset.current = event.nativeEvent.contentOffset.y;
    setIsAtTop(offset.current <= 0);
    if (onRefresh) setPulled(offset.current < PULL_OFFSET);
    onScroll?.(event);
  };

  return {
    isAtTop,
    handleRefreshScroll,
    showRefreshIndicator: !!onRefresh && ((refreshing && run.isSeen) || pulled),
    webRefreshGestureHandlers: useRefreshGesture({ onRefresh, refreshing, offset, setPulled }),
  };
}

export function AppRefreshIndicator({ visible }: { visible: boolean }) {
  const [phase, setPhase] = useState(DOTS.length - 1);
  useEffect(() => {
    if (!visible) return;
    const timer = setInterval(() => setPhase((last) => (last + 1) % DOTS.length), DOT_MS);
    return () => clearInterval(timer);
  }, [visible]);

  if (!visible) return null;
  return (
    <View style={styles.area}>
      <View style={styles.pill}>
        <View style={styles.glow} />
        <Text style={styles.label}>{`Talvo ing${DOTS[phase]}`}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  area: {
    height: 34,
    marginBottom: 8,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  pill: {
    height: 30,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    paddingHorizontal: 13,
    borderWidth: 1,
    borderColor: 'rgba(168, 117, 255, 0.42)',
    borderRadius: 15,
    backgroundColor: 'rgba(16, 23, 53, 0.92)',
  },
  glow: {
    width: 6,
    height: 6,
    borderRadius: 3,
    backgroundColor: REFRESH_COLOR,
    boxShadow: '0 0 6px rgba(168, 117, 255, 0.9)',
  },
  label: { color: '#F4F0FF', fontSize: 13, lineHeight: 17, fontWeight: '800' },
});
