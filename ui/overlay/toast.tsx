import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { createStore, useStore } from '@/core/store';

import { useNativeDriver } from '../native-driver';
import { Text } from '../text';

export const APP_TOAST_DEFAULT_DURATION = 1800;

const ENTRANCE_MS = 180;

const COLORS = {
  primary: { background: '#ECF5FF', text: '#409EFF', border: '#A0CFFF' },
  success: { background: '#F0F9EB', text: '#67C23A', border: '#B3E19D' },
  info: { background: '#F4F4F5', text: '#909399', border: '#C8C9CC' },
  pending: { background: '#F4F4F5', text: '#67C23A', border: '#C8C9CC' },
  warning: { background: '#FDF6EC', text: '#E6A23C', border: '#F3D19E' },
  error: { background: '#FEF0F0', text: '#F56C6C', border: '#FAB6B6' },
};

export type AppToastType = keyof typeof COLORS;

export type AppToastMessage = { id: string; message: string; type: AppToastType };

type AppToastOptions = { message?: string; type?: AppToastType; duration?: number };

const AppToastStore = createStore<AppToastMessage | null>(null);
let hideTimer: ReturnType<typeof setTimeout> | undefined;

/** Takes the place of the toast on screen; without a message that one stays as it is. */
export function showAppToast({
  message,
  type = 'success',
  duration = APP_TOAST_DEFAULT_DURATION,
}: AppToastOptions = {}) {
  if (!message) return;
  clearTimeout(hideTimer);
  AppToastStore.set({ id: String(Date.now()), message, type: Object.hasOwn(COLORS, type) ? type : 'success' });
  hideTimer = setTimeout(hideAppToast, duration);
}

export function hideAppToast() {
  clearTimeout(hideTimer);
  AppToastStore.set(null);
}

export const useAppToast = () => useStore(AppToastStore);

/** Every mounted one shows the same toast: the root has one, and so has each window over it. */
export function AppToast() {
  const toast = useAppToast();
  return toast && <ToastBubble {...toast} />;
}

function ToastBubble({ message, type }: AppToastMessage) {
  const [entrance] = useState(() => new Animated.Value(0));
  useEffect(() => {
    Animated.timing(entrance, { toValue: 1, duration: ENTRANCE_MS, useNativeDriver }).start();
  }, [entrance]);

  const colors = COLORS[type];
  const translateY = entrance.interpolate({ inputRange: [0, 1], outputRange: [-8, 0] });
  return (
    <Animated.View style={[styles.layer, { opacity: entrance, transform: [{ translateY }] }]}>
      <View
        accessible
        accessibilityRole="alert"
        accessibilityLiveRegion="polite"
        style={[styles.bubble, { backgroundColor: colors.background, borderColor: colors.border }]}
      >
        <Text numberOfLines={2} style={[styles.message, { color: colors.text }]}>
          {message}
        </Text>
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    top: 58,
    left: 16,
    right: 16,
    zIndex: 1000,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  bubble: {
    minHeight: 42,
    maxWidth: 520,
    justifyContent: 'center',
    paddingHorizontal: 18,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: 8,
    boxShadow: '0 8px 8px rgba(0, 0, 0, 0.1)',
  },
  message: { fontSize: 14, lineHeight: 19, fontWeight: '900', textAlign: 'center' },
});
