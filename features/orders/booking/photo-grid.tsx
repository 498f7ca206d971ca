import { StyleSheet, View } from 'react-native';

import { COMPANION_COLORS as COLORS } from '@/features/companions/colors';
import { PreviewableImage } from '@/ui/media/image-preview';

const GAP = 12;

export const PhotoGrid = ({ photos, columns }: { photos: string[]; columns: number }) => (
  <View style={styles.grid}>
    {photos.map((uri, place) => (
      <View key={place} style={[styles.cell, { width: `${100 / columns}%` }]}>
        <PreviewableImage uri={uri} accessibilityLabel="查看相册大图" style={styles.photo} />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -GAP / 2 },
  cell: { padding: GAP / 2 },
  photo: { aspectRatio: 1, borderRadius: 14, backgroundColor: COLORS.accentWash },
});
