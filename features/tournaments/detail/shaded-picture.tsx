import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';

import { resolveMediaSource } from '../media';

/** Fills its frame and darkens towards the bottom, where white texts lie over it. */
export const ShadedPicture = ({ path }: { path: string }) => (
  <>
    <Image
      accessibilityLabel=""
      source={resolveMediaSource(path)}
      contentFit="cover"
      transition={160}
      style={styles.fill}
    />
    <LinearGradient
      colors={['rgba(10, 14, 38, 0.06)', 'rgba(10, 14, 38, 0.62)', 'rgba(10, 14, 38, 0.94)']}
      locations={[0, 0.55, 1]}
      style={styles.fill}
    />
  </>
);

const styles = StyleSheet.create({
  fill: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
});
