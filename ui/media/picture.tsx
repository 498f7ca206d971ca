import { Image, type ImageProps } from 'expo-image';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

type PictureProps = Pick<ImageProps, 'contentFit' | 'transition'> & {
  /** Used as it is; empty for none. */
  source?: string | number | null;
  /** Centred in the frame. */
  standIn: ReactNode;
  /** Of the frame: its size, corners and ground. */
  style?: StyleProp<ViewStyle>;
};

/** A picture, or its stand-in where it is missing or does not load. Fit for rows that a list reuses. */
export function Picture({ source, standIn, style, ...image }: PictureProps) {
  const [broken, setBroken] = useState<string | number>();
  return (
    <View style={[styles.frame, style]}>
      {source && source !== broken ? (
        <Image
          accessibilityLabel=""
          source={source}
          recyclingKey={String(source)}
          contentFit="cover"
          transition={120}
          {...image}
          style={styles.picture}
          onError={() => setBroken(source)}
        />
      ) : (
        standIn
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
});
