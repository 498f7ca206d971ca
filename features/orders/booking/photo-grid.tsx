import { StyleSheet } from 'react-native';

import { Dark } from '@/ui/kits';
import { PreviewableImage } from '@/ui/media/image-preview';
import { WrappedGrid } from '@/ui/page/wrapped-grid';

export const PhotoGrid = ({ photos, columns }: { photos: string[]; columns: number }) => (
  <WrappedGrid columns={columns} gap={12}>
    {photos.map((uri, place) => (
      <PreviewableImage key={place} uri={uri} accessibilityLabel="查看相册大图" style={styles.photo} />
    ))}
  </WrappedGrid>
);

const styles = StyleSheet.create({
  photo: { aspectRatio: 1, borderRadius: 14, backgroundColor: Dark.skin.soft },
});
