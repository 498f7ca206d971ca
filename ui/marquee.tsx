import { useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, type TextStyle, useWindowDimensions } from 'react-native';

import { Looping } from './looping';
import { Text } from './text';

type MarqueeProps = {
  text: string;
  /** Of the strip, before the system's font scale. */
  height: number;
  textStyle?: StyleProp<TextStyle>;
};

const START_DELAY_MS = 1000;
const END_PAUSE_MS = 650;
const MIN_PASS_MS = 1800;
const MS_PER_POINT = 45;

/** One line of text that travels back and forth where it is wider than its place. */
export function Marquee({ text, height, textStyle }: MarqueeProps) {
  const { fontScale } = useWindowDimensions();
  const [stripWidth, setStripWidth] = useState(0);
  const [textWidth, setTextWidth] = useState(0);
  const distance = stripWidth > 0 ? textWidth - stripWidth : 0;
  const pass = Math.max(MIN_PASS_MS, distance * MS_PER_POINT);
  const [leaves, arrives] = [START_DELAY_MS, START_DELAY_MS + pass];
  const [returns, ends] = [arrives + END_PAUSE_MS, arrives + END_PAUSE_MS + pass];

  // Only a scroll view lets a line be wider than its parent on every platform.
  return (
    <ScrollView
      horizontal
      scrollEnabled={false}
      showsHorizontalScrollIndicator={false}
      style={[styles.strip, { height: Math.ceil(height * fontScale) }]}
      contentContainerStyle={styles.content}
      onLayout={({ nativeEvent }) => setStripWidth(Math.round(nativeEvent.layout.width))}
    >
      <Looping
        key={text}
        isRunning={distance >= 1}
        motion={{
          times: [0, leaves, arrives, returns, ends, ends + END_PAUSE_MS],
          transform: { translateX: [0, 0, -distance, -distance, 0, 0] },
        }}
        onLayout={({ nativeEvent }) => setTextWidth(Math.round(nativeEvent.layout.width))}
      >
        <Text numberOfLines={1} style={textStyle}>
          {text}
        </Text>
      </Looping>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, alignSelf: 'stretch' },
  content: { alignItems: 'center' },
});
