import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';
import { Looping } from '@/ui/looping';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

const POINTS_A_SECOND = 24;
const SHORTEST_LEG_MS = 1800;
const PAUSE_MS = 900;

/** One line, centred; one that is too long slides to its end and back. */
export function TeamProjectTicker({ value }: { value: string }) {
  const isFocused = useIsFocused();
  const [stripWidth, setStripWidth] = useState(0);
  const [textWidth, setTextWidth] = useState(0);
  const overflow = textWidth - stripWidth;
  const half = PAUSE_MS + Math.max((overflow / POINTS_A_SECOND) * 1000, SHORTEST_LEG_MS);
  return (
    <View style={styles.strip} onLayout={({ nativeEvent }) => setStripWidth(nativeEvent.layout.width)}>
      <Looping
        isRunning={isFocused && stripWidth > 0 && overflow > 0}
        motion={{
          times: [0, PAUSE_MS, half, half + PAUSE_MS, 2 * half],
          transform: { translateX: [0, 0, -overflow, -overflow, 0] },
        }}
        style={[styles.track, { left: textWidth && Math.max(-overflow / 2, 0) }]}
      >
        <Text
          numberOfLines={1}
          style={styles.text}
          onLayout={({ nativeEvent }) => setTextWidth(nativeEvent.layout.width)}
        >
          {value}
        </Text>
      </Looping>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { alignSelf: 'stretch', height: 14, overflow: 'hidden' },
  // Wide enough for any text to take its natural width.
  track: { position: 'absolute', width: 2000, flexDirection: 'row' },
  text: { ...TEXT.tiny, color: Dark.skin.muted },
});
