import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  GestureDetector,
  useExclusiveGestures,
  useLongPressGesture,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler';
import Animated, { useAnimatedReaction, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { Spinner } from '../../spinner';
import { Text } from '../../text';
import {
  IMAGE_PREVIEW_DOUBLE_TAP_SCALE,
  IMAGE_PREVIEW_MAX_SCALE,
  IMAGE_PREVIEW_MIN_SCALE,
  clampPreviewOffset,
  clampPreviewValue,
  isZoomedScale,
} from './zoom';

type ZoomablePreviewImageProps = {
  uri: string;
  screenWidth: number;
  screenHeight: number;
  /** Only the page in front answers to the fingers. */
  isActive: boolean;
  canPan: boolean;
  onClose: () => void;
  onLongPress: (uri: string) => void;
  onZoomChange: (isZoomed: boolean) => void;
};

const TRANSITION = { duration: 180 };

/** One page of the viewer. The picture follows the fingers without asking the script thread. */
export function ZoomablePreviewImage(props: ZoomablePreviewImageProps) {
  const { uri, screenWidth, screenHeight, isActive, canPan, onClose, onLongPress, onZoomChange } = props;
  const [picture, setPicture] = useState<'loading' | 'shown' | 'failed'>('loading');
  const scale = useSharedValue(IMAGE_PREVIEW_MIN_SCALE);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const pinchStart = useSharedValue(IMAGE_PREVIEW_MIN_SCALE);
  const panStart = useSharedValue({ x: 0, y: 0 });

  const moveTo = (nextX: number, nextY: number) => {
    'worklet';
    x.set(clampPreviewOffset(nextX, screenWidth, scale.get()));
    y.set(clampPreviewOffset(nextY, screenHeight, scale.get()));
  };
  const resetPreviewTransform = () => {
    'worklet';
    scale.set(withTiming(IMAGE_PREVIEW_MIN_SCALE, TRANSITION));
    x.set(withTiming(0, TRANSITION));
    y.set(withTiming(0, TRANSITION));
  };

  useAnimatedReaction(
    () => isZoomedScale(scale.get()),
    (isZoomed, wasZoomed) => {
      if (wasZoomed !== null && isZoomed !== wasZoomed) scheduleOnRN(onZoomChange, isZoomed);
    },
  );

  const pinch = usePinchGesture({
    enabled: isActive,
    onActivate: () => {
      pinchStart.set(scale.get());
    },
    onUpdate: (event) => {
      const next = pinchStart.get() * event.scale;
      scale.set(clampPreviewValue(next, IMAGE_PREVIEW_MIN_SCALE, IMAGE_PREVIEW_MAX_SCALE));
      moveTo(x.get(), y.get());
    },
    onDeactivate: () => {
      if (!isZoomedScale(scale.get())) resetPreviewTransform();
    },
  });
  const pan = usePanGesture({
    enabled: isActive && canPan,
    onActivate: () => {
      panStart.set({ x: x.get(), y: y.get() });
    },
    onUpdate: (event) => {
      if (!isZoomedScale(scale.get())) return;
      moveTo(panStart.get().x + event.translationX, panStart.get().y + event.translationY);
    },
  });
  const doubleTap = useTapGesture({
    enabled: isActive,
    numberOfTaps: 2,
    // The single tap waits this long for a second one.
    maxDelay: 250,
    maxDistance: 30,
    onActivate: () => {
      if (isZoomedScale(scale.get())) resetPreviewTransform();
      else scale.set(withTiming(IMAGE_PREVIEW_DOUBLE_TAP_SCALE, TRANSITION));
    },
  });
  const singleTap = useTapGesture({
    enabled: isActive,
    maxDuration: 250,
    maxDistance: 8,
    onActivate: () => {
      scheduleOnRN(onClose);
    },
  });
  const longPress = useLongPressGesture({
    enabled: isActive,
    minDuration: 500,
    onDeactivate: (event) => {
      if (!event.canceled) scheduleOnRN(onLongPress, uri);
    },
  });
  const taps = useExclusiveGestures(doubleTap, singleTap);
  const gestures = useSimultaneousGestures(pinch, pan, taps, longPress);

  const transform = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
  }));

  return (
    <GestureDetector gesture={gestures}>
      <Animated.View style={styles.fill}>
        <Animated.View style={[styles.fill, transform]}>
          <Image
            accessibilityLabel=""
            source={uri}
            contentFit="contain"
            draggable={false}
            style={styles.fill}
            onLoad={() => setPicture('shown')}
            onError={() => setPicture('failed')}
          />
        </Animated.View>
        {picture !== 'shown' && (
          <View style={styles.instead}>
            {picture === 'loading' && <Spinner color="#FFFFFF" />}
            {picture === 'failed' && <Text style={styles.failure}>图片加载失败</Text>}
          </View>
        )}
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  fill: { width: '100%', height: '100%' },
  instead: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  failure: { color: '#FFFFFF', fontSize: 14 },
});
