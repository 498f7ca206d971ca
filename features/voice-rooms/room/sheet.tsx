import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Easing, type StyleProp, StyleSheet, View, type ViewInstance, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { onEscapeKey } from '@/core/platform/browser-page';
import { takeKeyboard } from '@/core/platform/top-layer';
import { useNativeDriver } from '@/ui/native-driver';
import { AppBackdrop } from '@/ui/overlay/modal';
import { Shield } from '@/ui/overlay/shield';

import { VOICE_ROOM_COLORS as COLORS } from './rules';
import { useVisit } from './visit';

type SheetProps = {
  /** Its name for a screen reader. */
  label: string;
  /** Of the mask, whose press closes the sheet. */
  closeLabel: string;
  /** Of the panel: its heights, mostly. */
  style?: StyleProp<ViewStyle>;
  /** A dialog lies over it. */
  isCovered?: boolean;
  children: ReactNode;
};

/**
 * Slides up when it is mounted. A layer of the room and no window of its own, so that gift effects play over it
 * and a browser's Back reaches it; so it must hear the Escape key and take the keyboard itself.
 */
export function Sheet({ label, closeLabel, style, isCovered = false, children }: SheetProps) {
  const { layers } = useVisit();
  const { bottom } = useSafeAreaInsets();
  const [rise] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const easing = Easing.out(Easing.cubic);
    Animated.timing(rise, { toValue: 1, duration: 220, easing, useNativeDriver }).start();
  }, [rise]);
  useEffect(() => onEscapeKey(layers.stepBack), [layers]);
  const layer = useRef<ViewInstance>(null);
  useEffect(() => takeKeyboard(layer.current), []);
  const translateY = rise.interpolate({ inputRange: [0, 1], outputRange: [240, 0] });

  return (
    <Animated.View
      ref={layer}
      role="dialog"
      aria-label={label}
      aria-hidden={isCovered}
      tabIndex={-1}
      style={[styles.layer, isCovered && styles.covered, { opacity: rise }]}
    >
      <AppBackdrop accessibilityLabel={closeLabel} style={styles.mask} onPress={layers.close} />
      <Animated.View style={[styles.panel, { paddingBottom: bottom, transform: [{ translateY }] }, style]}>
        {children}
      </Animated.View>
      <Shield />
    </Animated.View>
  );
}

export const SheetHandle = () => <View style={styles.handle} />;

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'flex-end',
    overflow: 'hidden',
    // It shows no ring where the focus rests on the whole of it.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  covered: { pointerEvents: 'none' },
  mask: { backgroundColor: 'rgba(2, 4, 16, 0.56)' },
  panel: {
    width: '100%',
    maxWidth: 640,
    overflow: 'hidden',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: COLORS.surface,
  },
  handle: { width: 42, height: 4, alignSelf: 'center', marginTop: 10, borderRadius: 2, backgroundColor: COLORS.line },
});
