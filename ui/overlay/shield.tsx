import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { DOUBLE_TAP_MS } from '@/core/second-touch';
import { createStore, useStore } from '@/core/store';

/**
 * Takes the touches while what it lies over is new, since they were meant for what was there before. Its `key` names
 * what is on show, so that it holds anew for each.
 */
export function Shield() {
  const [holds, setHolds] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setHolds(false), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, []);
  return holds && <View style={styles.shield} />;
}

/** Counts the windows that have closed. */
const closings = createStore(0);
export const countClosing = () => closings.set(closings.get() + 1);

/**
 * A phone takes a closed window away at once, and the second touch would press what lies beneath. So the root has one
 * of these, and so has each window.
 */
export function ClosingShield() {
  const count = useStore(closings);
  return count > 0 && <Shield key={count} />;
}

const styles = StyleSheet.create({
  // Twice as high, for a window that slides down.
  shield: { ...StyleSheet.absoluteFill, top: '-100%', pointerEvents: 'auto' },
});
