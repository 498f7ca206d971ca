import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image, type ImageContentFit } from 'expo-image';
import { Suspense, useState } from 'react';
import { Platform, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { lazyView } from '../lazy-view';
import { AppBackdrop, AppModal } from '../overlay/modal';
import { Spinner } from '../spinner';
import { Text } from '../text';

type ImagePreviewModalProps = {
  imageUrls?: string[];
  /** Where there is no list. */
  imageUrl?: string;
  /** Negative while closed. */
  initialIndex?: number;
  onClose: () => void;
};

type PreviewWindowProps = { images: string[]; startIndex: number; onClose: () => void };

/** The gestures are heavy. */
const ImageViewer = lazyView(
  async () => (await import('./image-preview/viewer')).ImageViewer,
  () => <Text style={styles.failure}>图片加载失败，请检查网络后重试</Text>,
);

/** The full-screen viewer. Its caller opens it, and closes it when `onClose` asks. */
export function ImagePreviewModal(props: ImagePreviewModalProps) {
  const { imageUrls, imageUrl, initialIndex = 0, onClose } = props;
  const images = imageUrls ?? (imageUrl ? [imageUrl] : []);
  const visible = initialIndex >= 0 && images.length > 0;
  return (
    <AppModal animationType="fade" label="大图" visible={visible} onRequestClose={onClose}>
      <PreviewWindow
        key={`${initialIndex}/${images.length}`}
        images={images}
        startIndex={initialIndex}
        onClose={onClose}
      />
    </AppModal>
  );
}

function PreviewWindow({ images, startIndex, onClose }: PreviewWindowProps) {
  const [isZoomed, setIsZoomed] = useState(false);
  return (
    <View style={styles.backdrop}>
      <AppBackdrop accessibilityLabel="关闭大图" disabled={isZoomed} onPress={onClose} />
      <Suspense fallback={<Spinner color="#FFFFFF" style={styles.loading} />}>
        <ImageViewer
          images={images}
          startIndex={startIndex}
          isZoomed={isZoomed}
          onZoomChange={setIsZoomed}
          onClose={onClose}
        />
      </Suspense>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="关闭大图"
        style={({ pressed }) => [styles.close, pressed && styles.pressed]}
        onPress={onClose}
      >
        <MaterialCommunityIcons name="close" size={24} color="#FFFFFF" />
      </Pressable>
    </View>
  );
}

type PreviewableImageProps = {
  uri?: string;
  /** The thumbnail's box. */
  style?: StyleProp<ViewStyle>;
  resizeMode?: ImageContentFit;
  accessibilityLabel?: string;
};

/** A thumbnail that opens its picture. */
export function PreviewableImage(props: PreviewableImageProps) {
  const { uri, style, resizeMode = 'cover', accessibilityLabel = '查看大图' } = props;
  // Undefined until the first tap: a list of avatars needs no windows.
  const [isOpen, setIsOpen] = useState<boolean>();
  if (!uri) return null;
  return (
    <>
      <Pressable
        accessibilityRole={IMAGE_BUTTON}
        accessibilityLabel={accessibilityLabel}
        style={[style, styles.thumbnail]}
        onPress={() => setIsOpen(true)}
      >
        <Image accessibilityLabel="" source={uri} recyclingKey={uri} contentFit={resizeMode} style={styles.picture} />
      </Pressable>
      {isOpen !== undefined && <ImagePreviewModal imageUrl={isOpen ? uri : ''} onClose={() => setIsOpen(false)} />}
    </>
  );
}

/** Browsers know no image buttons. */
export const IMAGE_BUTTON = Platform.OS === 'web' ? 'button' : 'imagebutton';

const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: 'rgba(3, 7, 18, 0.94)' },
  loading: { flex: 1, pointerEvents: 'none' },
  failure: { margin: 'auto', color: '#FFFFFF', fontSize: 14, pointerEvents: 'none' },
  close: {
    position: 'absolute',
    top: 54,
    right: 20,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.28)',
    borderRadius: 22,
    backgroundColor: 'rgba(3, 7, 18, 0.6)',
  },
  pressed: { opacity: 0.72 },
  thumbnail: { overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
});
