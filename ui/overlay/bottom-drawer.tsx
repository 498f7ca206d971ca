import Ionicons from '@expo/vector-icons/Ionicons';
import { type ReactNode } from 'react';
import {
  type DimensionValue,
  KeyboardAvoidingView,
  type KeyboardAvoidingViewProps,
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Text } from '../text';
import { HOME_LAYOUT, TournamentColors, type Variant } from '../tokens';
import { AppBackdrop, AppModal } from './modal';

type AppBottomDrawerProps = {
  visible: boolean;
  title?: string;
  subtitle?: string;
  variant?: Variant;
  onClose?: () => void;
  onShow?: () => void;
  children?: ReactNode;
  /** Between the title and the close button. */
  headerActions?: ReactNode;
  showCloseButton?: boolean;
  dismissOnBackdropPress?: boolean;
  /** Inline dialogs: they lie over the whole window, not only over the panel. */
  dialogs?: ReactNode;
  /** Taller content brings a scroll view of its own. */
  maxHeight?: DimensionValue;
  /** Without it the panel stays where it is when the keyboard opens. */
  keyboardBehavior?: KeyboardAvoidingViewProps['behavior'];
  keyboardVerticalOffset?: number;
  closeAccessibilityLabel?: string;
  /** Where it is not that of the close button. */
  backdropAccessibilityLabel?: string;
  closeIconColor?: string;
  contentStyle?: StyleProp<ViewStyle>;
  handleStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  closeButtonStyle?: StyleProp<ViewStyle>;
  keyboardAvoidingStyle?: StyleProp<ViewStyle>;
};

/** A sheet from the bottom edge; like the dialog it never hides itself. */
export function AppBottomDrawer({
  visible,
  title,
  subtitle,
  variant = 'dark',
  onClose,
  onShow,
  children,
  headerActions,
  showCloseButton = true,
  dismissOnBackdropPress = true,
  dialogs,
  maxHeight = '72%',
  keyboardBehavior,
  keyboardVerticalOffset = 24,
  closeAccessibilityLabel = '关闭',
  backdropAccessibilityLabel = closeAccessibilityLabel,
  closeIconColor = variant === 'dark' ? '#F7F1FF' : TournamentColors.textMuted,
  contentStyle,
  handleStyle,
  titleStyle,
  closeButtonStyle,
  keyboardAvoidingStyle,
}: AppBottomDrawerProps) {
  const look = looks[variant];
  const insets = useSafeAreaInsets();
  return (
    <AppModal animationType="slide" label={title} visible={visible} onRequestClose={onClose} onShow={onShow}>
      {dismissOnBackdropPress ? (
        <AppBackdrop accessibilityLabel={backdropAccessibilityLabel} style={styles.backdrop} onPress={onClose} />
      ) : (
        <View style={[StyleSheet.absoluteFill, styles.backdrop]} />
      )}
      <KeyboardAvoidingView
        behavior={keyboardBehavior}
        keyboardVerticalOffset={keyboardVerticalOffset}
        style={[styles.window, keyboardAvoidingStyle]}
      >
        <View
          aria-modal
          style={[styles.panel, look.panel, { maxHeight, paddingBottom: 16 + insets.bottom }, contentStyle]}
        >
          <View style={[styles.handle, look.handle, handleStyle]} />
          <View style={styles.header}>
            {title ? (
              <Text accessibilityRole="header" style={[styles.title, look.title, titleStyle]}>
                {title}
              </Text>
            ) : null}
            {headerActions}
            {showCloseButton && (
              <Pressable
                accessibilityRole="button"
                accessibilityLabel={closeAccessibilityLabel}
                style={({ pressed }) => [styles.close, look.close, closeButtonStyle, pressed && styles.pressed]}
                onPress={onClose}
              >
                <Ionicons name="close" size={20} color={closeIconColor} />
              </Pressable>
            )}
          </View>
          {subtitle ? <Text style={[styles.subtitle, look.subtitle]}>{subtitle}</Text> : null}
          {children}
        </View>
      </KeyboardAvoidingView>
      {dialogs}
    </AppModal>
  );
}

const styles = StyleSheet.create({
  backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.45)' },
  window: { flex: 1, justifyContent: 'flex-end', pointerEvents: 'box-none' },
  panel: {
    width: '100%',
    maxWidth: HOME_LAYOUT.maxWidth + 2 * HOME_LAYOUT.inset,
    alignSelf: 'center',
    gap: 10,
    paddingTop: 10,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderTopLeftRadius: 14,
    borderTopRightRadius: 14,
  },
  handle: { width: 42, height: 4, alignSelf: 'center', borderRadius: 2 },
  header: { minHeight: 38, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 12 },
  title: { flex: 1, fontSize: 18, lineHeight: 24, fontWeight: '900' },
  subtitle: { marginTop: -14, marginRight: 46, fontSize: 12, lineHeight: 16 },
  close: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 17 },
  pressed: { opacity: 0.72 },
});

const looks = {
  dark: StyleSheet.create({
    panel: { borderColor: 'rgba(124, 87, 210, 0.58)', backgroundColor: '#070C22' },
    handle: { backgroundColor: 'rgba(213, 199, 255, 0.42)' },
    title: { color: '#FFFFFF' },
    subtitle: { color: '#CFC7E6' },
    close: { backgroundColor: 'rgba(126, 89, 255, 0.18)' },
  }),
  light: StyleSheet.create({
    panel: { borderColor: TournamentColors.line, backgroundColor: TournamentColors.surface },
    handle: { backgroundColor: '#D9DDEC' },
    title: { color: TournamentColors.text },
    subtitle: { color: TournamentColors.textMuted },
    close: { backgroundColor: TournamentColors.backgroundTint },
  }),
};
