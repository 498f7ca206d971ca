import { useIsFocused } from 'expo-router';
import { type ReactNode, createContext, memo, use, useEffect, useLayoutEffect, useState } from 'react';
import {
  Modal,
  type ModalProps,
  Platform,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

import { keepPlaceForOpener } from '@/core/platform/browser-page';
import { DOUBLE_TAP_MS } from '@/core/second-touch';

import { ClosingShield, Shield, countClosing } from './shield';
import { AppToast } from './toast';
import { useWayBack } from './way-back';

const AppWideContext = createContext(false);

/** Around the few dialogs that the root draws: they belong to no screen and always show. */
export function AppWideOverlays({ children }: { children: ReactNode }) {
  return <AppWideContext value>{children}</AppWideContext>;
}

type AppModalProps = Pick<ModalProps, 'animationType' | 'onShow'> & {
  visible: boolean;
  /** Its name for a screen reader. */
  label?: string;
  /** Asked for by the way back, or the Escape key. */
  onRequestClose?: () => void;
  children: ReactNode;
};

/**
 * The transparent full-screen window under every dialog, drawer and viewer. It hides with its
 * screen, since in a browser an open window would cover the next one, and it is mounted only while
 * it shows, since windows stack in the order in which they were mounted.
 */
export function AppModal(props: AppModalProps) {
  return use(AppWideContext) ? <ModalWindow {...props} /> : <ScreenModal {...props} />;
}

const ScreenModal = (props: AppModalProps) => useIsFocused() && <ModalWindow {...props} />;

function ModalWindow({ visible, label, children, ...rest }: AppModalProps) {
  useWayBack(visible, rest.onRequestClose);
  // In a browser it stays to fade out, and its own shield with it.
  useLayoutEffect(() => (visible && Platform.OS !== 'web' ? countClosing : undefined), [visible]);
  if (!useStaysMounted(visible)) return null;
  return (
    <Modal transparent statusBarTranslucent accessibilityLabel={label} visible={visible} {...rest}>
      <View tabIndex={-1} style={styles.window} onClick={stopHere} onFocus={stopHere}>
        <Content visible={visible}>{children}</Content>
        <Shield key={String(visible)} />
        <ClosingShield />
      </View>
      <AppToast />
    </Modal>
  );
}

type AppBackdropProps = {
  accessibilityLabel: string;
  disabled?: boolean;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** Lies behind a window's content: a press beside the content closes the window. */
export function AppBackdrop({ style, ...rest }: AppBackdropProps) {
  return <Pressable accessibilityRole="button" tabIndex={SKIPPED} style={[StyleSheet.absoluteFill, style]} {...rest} />;
}

/** On a keyboard the Escape key closes a window; on a phone a screen reader needs the backdrop. */
const SKIPPED = Platform.OS === 'web' ? -1 : undefined;

/**
 * In a browser a tap inside a window would go on to the pressable row that opened it, and on a phone the page
 * beneath would try to scroll to a field of the window.
 */
const stopHere = (event: { stopPropagation: () => void }) => event.stopPropagation();

/** A window that fades out keeps its last content: its caller's data may be gone already. */
const Content = memo(
  ({ children }: { visible: boolean; children: ReactNode }) => children,
  (_, next) => !next.visible,
);

/** True while visible, and for as long afterwards as the window takes to leave. */
function useStaysMounted(visible: boolean): boolean {
  const [mounted, setMounted] = useState(visible);
  if (visible && !mounted) setMounted(true);
  useLayoutEffect(() => {
    if (visible) keepPlaceForOpener();
  }, [visible]);
  useEffect(() => {
    if (visible) return;
    const timer = setTimeout(() => setMounted(false), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, [visible]);
  return visible || mounted;
}

const styles = StyleSheet.create({
  // A browser moves the focus into a new window: here it rests without a ring around some first link.
  // A ring in the browser's own style would show at any width.
  window: { flex: 1, outlineStyle: 'solid', outlineWidth: 0 },
});
