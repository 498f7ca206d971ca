import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Picture } from '@/ui/media/picture';

import { RemoveButton } from '../controls';
import { skin } from '../look';
import type { PublishImage } from './rules';

type PublishImageGridProps = { images: PublishImage[]; disabled: boolean; onRemove: (position: number) => void };

export function PublishImageGrid({ images, disabled, onRemove }: PublishImageGridProps) {
  if (images.length === 0) return null;
  return (
    <View style={styles.grid}>
      {images.map(({ id, uri }, position) => (
        <View key={id} style={styles.cell}>
          <Picture
            source={uri}
            standIn={<MaterialCommunityIcons name="image-outline" size={26} color={skin.muted} />}
            style={styles.tile}
          />
          <RemoveButton accessibilityLabel="删除图片" disabled={disabled} onPress={() => onRemove(position)} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -3 },
  cell: { width: '33.33%', aspectRatio: 1, padding: 3 },
  tile: { flex: 1, borderRadius: 10, backgroundColor: skin.card },
});
