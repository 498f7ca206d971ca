import { useEffect, useState } from 'react';
import {
  Animated,
  Easing,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  useWindowDimensions,
} from 'react-native';

import { useNativeDriver } from './native-driver';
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
  const [translateX] = useState(() => new Animated.Value(0));
  const distance = stripWidth > 0 ? textWidth - stripWidth : 0;

  useEffect(() => {
    if (distance < 1) return;
    const move = (toValue: number, delay: number, duration = Math.max(MIN_PASS_MS, distance * MS_PER_POINT)) =>
      Animated.timing(translateX, {
        toValue,
        delay,
        duration,
        easing: Easing.linear,
        isInteraction: false,
        useNativeDriver,
      });
    const travel = Animated.loop(
      Animated.sequence([move(-distance, START_DELAY_MS), move(0, END_PAUSE_MS), move(0, END_PAUSE_MS, 0)]),
    );
    travel.start();
    return () => {
      travel.stop();
      translateX.setValue(0);
    };
  }, [text, distance, translateX]);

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
      <Animated.View
        style={{ transform: [{ translateX }] }}
        onLayout={({ nativeEvent }) => setTextWidth(Math.round(nativeEvent.layout.width))}
      >
        <Text numberOfLines={1} style={textStyle}>
          {text}
        </Text>
      </Animated.View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, alignSelf: 'stretch' },
  content: { alignItems: 'center' },
});
