import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { ImagePreviewModal } from '@/ui/media/image-preview';
import { InlineVideo } from '@/ui/media/inline-video';
import { AppBackdrop, AppModal } from '@/ui/overlay/modal';
import { Press } from '@/ui/skinned/press';

import { darkStyles } from '../kit/dark-look';
import type { Preview } from './attachment-tile';

export function Previews({ preview, onClose }: { preview: Preview | null; onClose: () => void }) {
  const images = preview?.among.filter(({ type }) => type === 'image') ?? [];
  return (
    <>
      <ImagePreviewModal
        imageUrls={images.map(({ url }) => url)}
        initialIndex={preview ? images.indexOf(preview.shown) : -1}
        onClose={onClose}
      />
      <VideoPreviewModal address={preview?.shown.type === 'video' ? preview.shown.url : ''} onClose={onClose} />
    </>
  );
}

function VideoPreviewModal({ address, onClose }: { address: string; onClose: () => void }) {
  // Gone at once: in a window that fades out the video would play on.
  if (!address) return null;
  return (
    <AppModal visible animationType="fade" onRequestClose={onClose}>
      <AppBackdrop accessibilityLabel="关闭视频预览" style={styles.backdrop} onPress={onClose} />
      <View style={[darkStyles.column, styles.window]}>
        <Press accessibilityLabel="关闭视频预览" style={[darkStyles.centred, styles.close]} onPress={onClose}>
          <MaterialCommunityIcons name="close" size={26} color="#FFFFFF" />
        </Press>
        <View style={[darkStyles.centred, styles.panel]}>
          <InlineVideo key={address} source={address} contentFit="contain" />
        </View>
      </View>
    </AppModal>
  );
}

const CLOSE_SIDE = 48;

const styles = StyleSheet.create({
  backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.92)' },
  window: { flex: 1, justifyContent: 'center', paddingBottom: CLOSE_SIDE, pointerEvents: 'box-none' },
  close: { width: CLOSE_SIDE, height: CLOSE_SIDE, alignSelf: 'flex-end' },
  panel: { width: '100%', aspectRatio: 16 / 9, flexShrink: 1, backgroundColor: '#000000' },
});
