import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { Pressable, StyleSheet, View, useWindowDimensions } from 'react-native';
import { GestureDetector, GestureHandlerRootView, usePanGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { Text } from '../../text';
import { TEXT } from '../../text-sizes';
import { useImageSaving } from './image-saving';
import { PageCounter } from './page-counter';
import { clampPreviewValue, restingPage } from './zoom';
import { ZoomablePreviewImage } from './zoomable-image';

type ImageViewerProps = {
  images: string[];
  startIndex: number;
  isZoomed: boolean;
  onZoomChange: (isZoomed: boolean) => void;
  onClose: () => void;
};

const PAGE_TURN = { duration: 220 };

export function ImageViewer({ images, startIndex, isZoomed, onZoomChange, onClose }: ImageViewerProps) {
  const { width, height } = useWindowDimensions();
  const [active, setActive] = useState(Math.min(startIndex, images.length - 1));
  const position = useSharedValue(active);
  const swipeStart = useSharedValue(active);
  const saving = useImageSaving();

  function showPage(page: number) {
    position.set(withTiming(page, PAGE_TURN));
    if (page === active) return;
    setActive(page);
    saving.withdraw();
  }

  function turn(step: 1 | -1) {
    if (!isZoomed) showPage(clampPreviewValue(active + step, 0, images.length - 1));
  }

  const swipe = usePanGesture({
    enabled: !isZoomed && images.length > 1,
    maxPointers: 1,
    activeOffsetX: [-10, 10],
    onActivate: () => {
      swipeStart.set(position.get());
    },
    onUpdate: (event) => {
      position.set(clampPreviewValue(swipeStart.get() - event.translationX / width, 0, images.length - 1));
    },
    onDeactivate: (event) => {
      scheduleOnRN(showPage, restingPage(active, position.get(), -event.velocityX / width, images.length));
    },
  });
  const row = useAnimatedStyle(() => ({ transform: [{ translateX: -position.get() * width }] }));

  return (
    <GestureHandlerRootView style={styles.fill}>
      <GestureDetector gesture={swipe}>
        <View style={styles.fill}>
          <Animated.View style={[styles.fill, row]}>
            {images.map(
              (uri, page) =>
                Math.abs(page - active) <= 1 && (
                  <View key={page} style={[styles.page, { width, left: page * width }]}>
                    <ZoomablePreviewImage
                      uri={uri}
                      screenWidth={width}
                      screenHeight={height}
                      isActive={page === active}
                      canPan={isZoomed}
                      onClose={onClose}
                      onLongPress={saving.offer}
                      onZoomChange={onZoomChange}
                    />
                  </View>
                ),
            )}
          </Animated.View>
        </View>
      </GestureDetector>
      <View style={styles.footer}>
        {images.length > 1 && <PageCounter page={active} count={images.length} onTurn={turn} />}
        {saving.target !== '' && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="保存图片"
            disabled={saving.isSaving}
            style={({ pressed }) => [styles.save, pressed && styles.pressed, saving.isSaving && styles.busy]}
            onPress={() => void saving.save()}
          >
            <MaterialCommunityIcons name="download" size={18} color="#FFFFFF" />
            <Text style={styles.saveLabel}>{saving.isSaving ? '保存中' : '保存图片'}</Text>
          </Pressable>
        )}
      </View>
      {saving.notice && (
        <View accessibilityRole="alert" accessibilityLiveRegion="polite" style={styles.notice}>
          <Text style={styles.noticeText}>{saving.notice.text}</Text>
        </View>
      )}
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { position: 'absolute', top: 0, bottom: 0 },
  footer: {
    position: 'absolute',
    bottom: 42,
    alignSelf: 'center',
    alignItems: 'center',
    gap: 12,
    pointerEvents: 'box-none',
  },
  save: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 18,
    borderRadius: 20,
    backgroundColor: '#7C3AED',
  },
  pressed: { opacity: 0.72 },
  busy: { opacity: 0.56 },
  saveLabel: { ...TEXT.body, color: '#FFFFFF', fontWeight: '700' },
  notice: {
    position: 'absolute',
    top: 112,
    maxWidth: '78%',
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 8,
    backgroundColor: 'rgba(0, 0, 0, 0.78)',
  },
  noticeText: { ...TEXT.body, color: '#FFFFFF', textAlign: 'center' },
});
