import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { AppBackdrop, AppModal } from '@/ui/overlay/modal';

import { ChatButton } from '../kit/chat-button';

/** Open while it has a picture. */
export function ChatImagePreviewModal({ imageUrl, onClose }: { imageUrl: string; onClose: () => void }) {
  return (
    <AppModal animationType="fade" visible={imageUrl !== ''} onRequestClose={onClose}>
      <AppBackdrop accessibilityLabel="关闭大图" style={styles.backdrop} onPress={onClose} />
      <View style={styles.stage}>
        <Image accessibilityLabel="" source={imageUrl} contentFit="contain" style={styles.picture} />
      </View>
      <ChatButton accessibilityLabel="关闭大图" style={styles.close} onPress={onClose}>
        <MaterialCommunityIcons name="close" size={24} color="#FFFFFF" />
      </ChatButton>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.94)' },
  stage: { flex: 1, pointerEvents: 'none' },
  picture: { flex: 1 },
  close: {
    position: 'absolute',
    top: 54,
    right: 18,
    width: 42,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 21,
    backgroundColor: 'rgba(90, 90, 100, 0.6)',
  },
});
