import { Animated, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

type StatusBarGroundProps = { color: string; opacity: number | Animated.AnimatedInterpolation<number> };

/** Keeps the status bar legible where a page with a picture at its top has scrolled on beneath it. */
export function StatusBarGround({ color, opacity }: StatusBarGroundProps) {
  const { top } = useSafeAreaInsets();
  return <Animated.View style={[styles.ground, { height: top, backgroundColor: color, opacity }]} />;
}

const styles = StyleSheet.create({
  ground: { position: 'absolute', top: 0, right: 0, left: 0, pointerEvents: 'none' },
});
