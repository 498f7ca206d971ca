import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** The second touch of a double tap comes sooner, and nobody has read anything by then. */
export const UNREAD_MS = 300;

/**
 * Takes the touches while what it lies over is new, since they were meant for what was there before. Its `key` names
 * what is on show, so that it holds anew for each.
 */
export function Shield() {
  const [holds, setHolds] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setHolds(false), UNREAD_MS);
    return () => clearTimeout(timer);
  }, []);
  return holds && <View style={styles.shield} />;
}

const styles = StyleSheet.create({
  // Twice as high, for a window that slides down.
  shield: { ...StyleSheet.absoluteFill, top: '-100%', pointerEvents: 'auto' },
});
