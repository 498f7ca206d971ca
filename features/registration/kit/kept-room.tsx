import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

type KeptRoomProps = {
  /** What it mostly holds is on its way. */
  isWaiting: boolean;
  /** As high as that usually is, until it has been seen. */
  usualHeight?: number;
  children: ReactNode;
};

/** Cards that keep their room while they are read, or the page beneath would move under the finger. */
export function KeptRoom({ isWaiting, usualHeight = 0, children }: KeptRoomProps) {
  const [height, setHeight] = useState(usualHeight);
  return (
    <View
      style={[styles.room, isWaiting && { minHeight: height }]}
      // After a failure it is empty, and the next try needs the room again.
      onLayout={({ nativeEvent }) => setHeight((held) => nativeEvent.layout.height || held)}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  room: { gap: 12 },
});
