import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';

import { SquareColors } from './look';

/** Nine tiles at most, by their positions in the post. */
const ROWS = [
  [0, 1, 2],
  [3, 4, 5],
  [6, 7, 8],
];

type SquareImageGridProps = {
  images: string[];
  /** Of a picture that stands alone, and so takes the whole width. */
  singleHeight?: number;
  /** Without it the tiles take no presses. */
  onTilePress?: (index: number) => void;
};

export function SquareImageGrid({ images, singleHeight = 190, onTilePress }: SquareImageGridProps) {
  function tile(index: number, shape: StyleProp<ViewStyle>) {
    const source = images[index];
    if (source === undefined) return <View key={index} style={shape} />;
    if (!onTilePress) return <PostPicture key={index} source={source} style={shape} />;
    return (
      <Press key={index} accessibilityLabel="查看大图" style={shape} onPress={() => onTilePress(index)}>
        <PostPicture source={source} style={StyleSheet.absoluteFill} />
      </Press>
    );
  }

  if (images.length === 0) return null;
  if (images.length === 1) return tile(0, { height: singleHeight });
  return (
    <View style={styles.grid}>
      {ROWS.slice(0, Math.ceil(images.length / 3)).map((places, row) => (
        <View key={row} style={styles.row}>
          {places.map((index) => tile(index, styles.square))}
        </View>
      ))}
    </View>
  );
}

export function PostPicture({ source, style }: { source: string; style: StyleProp<ViewStyle> }) {
  const standIn = <MaterialCommunityIcons name="image-off-outline" size={24} color={SquareColors.muted} />;
  return <Picture source={source} standIn={standIn} style={[styles.picture, style]} />;
}

const styles = StyleSheet.create({
  grid: { gap: 6 },
  row: { flexDirection: 'row', gap: 6 },
  square: { flex: 1, aspectRatio: 1 },
  picture: { borderRadius: 10, backgroundColor: SquareColors.inset },
});
