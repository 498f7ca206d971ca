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
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  room: { gap: 12 },
});
