import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactElement, ReactNode } from 'react';
import { KeyboardAvoidingView, Pressable, ScrollView, StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '../icon-names';
import { Spinner } from '../spinner';
import { Text } from '../text';
import { AppBackdrop, AppModal } from './modal';
import { Shield } from './shield';

export type AppDialogAction = {
  /** Distinct within one dialog. */
  label: string;
  onPress?: () => void;
  variant?: 'primary' | 'secondary';
  disabled?: boolean;
  /** Disabled too, with a spinner in place of the icon. */
  loading?: boolean;
  icon?: MaterialIconName;
  /** Its share of the row. */
  grow?: number;
};

type DialogCardProps = {
  title?: string;
  message?: string;
  /** The name of a glyph, or an element for the plate. */
  icon?: MaterialIconName | ReactElement;
  iconColor?: string;
  iconBackgroundColor?: string;
  /** Drawn between the message and the actions. */
  children?: ReactNode;
  actions?: AppDialogAction[];
  onRequestClose?: () => void;
  dismissOnBackdropPress?: boolean;
  backdropLabel?: string;
  showCloseButton?: boolean;
  variant?: 'dark' | 'light';
};

type AppDialogProps = DialogCardProps & {
  visible: boolean;
  /** Fills its parent instead of opening a window: for a dialog inside another window. */
  inline?: boolean;
};

/** Shows what its caller tells it to, for as long as the caller says: it never hides itself. */
export function AppDialog({ visible, inline, ...card }: AppDialogProps) {
  if (inline) {
    return (
      <>
        {visible && <DialogLayer {...card} />}
        <Shield key={String(visible)} />
      </>
    );
  }
  return (
    <AppModal
      animationType="fade"
      label={card.title || card.message}
      visible={visible}
      onRequestClose={card.onRequestClose}
    >
      <DialogLayer {...card} />
    </AppModal>
  );
}

const colorsOf = (variant: DialogCardProps['variant']) => (variant === 'light' ? COLORS.light : COLORS.dark);

function DialogLayer({ dismissOnBackdropPress, backdropLabel = '关闭弹框', ...card }: DialogCardProps) {
  const colors = colorsOf(card.variant);
  // A window that reaches the phone's edges doesn't shrink for the keyboard, which would hide the actions.
  return (
    <KeyboardAvoidingView
      behavior="padding"
      aria-modal
      accessibilityRole="alert"
      style={[styles.backdrop, colors.backdrop]}
    >
      {dismissOnBackdropPress && <AppBackdrop accessibilityLabel={backdropLabel} onPress={card.onRequestClose} />}
      <View style={[styles.card, colors.card]}>
        <ScrollView
          bounces={false}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.content}
        >
          <DialogContent {...card} />
        </ScrollView>
        <DialogActions {...card} />
      </View>
    </KeyboardAvoidingView>
  );
}

function DialogContent(props: DialogCardProps) {
  const { title, message, icon, children, variant } = props;
  const colors = colorsOf(variant);
  return (
    <>
      {props.showCloseButton && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="关闭弹框"
          style={({ pressed }) => [styles.close, colors.close, pressed && styles.pressed]}
          onPress={props.onRequestClose}
        >
          <MaterialCommunityIcons name="close" size={18} color={colors.closeIcon} />
        </Pressable>
      )}
      {icon && (
        <View style={[styles.plate, { backgroundColor: props.iconBackgroundColor ?? ACCENT }]}>
          {typeof icon === 'string' ? (
            <MaterialCommunityIcons name={icon} size={30} color={props.iconColor ?? '#FFFFFF'} />
          ) : (
            icon
          )}
        </View>
      )}
      {title ? (
        <Text style={[styles.title, colors.title, props.showCloseButton && !icon && styles.besideClose]}>{title}</Text>
      ) : null}
      {message ? <Text style={[styles.message, colors.message]}>{message}</Text> : null}
      {children}
    </>
  );
}

/** Beneath the text, which scrolls where it is long: an answer is always in sight. */
function DialogActions({ actions = [], variant }: DialogCardProps) {
  if (actions.length === 0) return null;
  return (
    <View style={styles.actions}>
      {actions.map((action) => (
        <ActionButton
          key={action.label}
          {...action}
          grow={actions.length > 1 ? action.grow : 1}
          dialogVariant={variant}
        />
      ))}
    </View>
  );
}

type ActionButtonProps = AppDialogAction & { dialogVariant: DialogCardProps['variant'] };

function ActionButton({ label, icon, loading, grow = 1, dialogVariant, ...action }: ActionButtonProps) {
  const disabled = action.disabled || loading;
  const colors = action.variant === 'primary' ? PRIMARY : colorsOf(dialogVariant).secondary;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={loading}
      disabled={disabled}
      style={({ pressed }) => [
        styles.action,
        colors.button,
        { flex: grow },
        pressed && styles.pressed,
        disabled && styles.disabled,
      ]}
      onPress={action.onPress}
    >
      {loading && <Spinner size="small" color={colors.icon} />}
      {icon && !loading && <MaterialCommunityIcons name={icon} size={18} color={colors.icon} />}
      <Text style={[styles.actionLabel, { color: colors.label }]}>{label}</Text>
    </Pressable>
  );
}

const ACCENT = '#7C3AED';

const PRIMARY = { button: { backgroundColor: ACCENT }, label: '#FFFFFF', icon: '#FFFFFF' };

const COLORS = {
  dark: {
    backdrop: { backgroundColor: 'rgba(3, 7, 18, 0.72)' },
    card: { backgroundColor: '#10172A', borderColor: 'rgba(150, 100, 255, 0.28)' },
    close: { backgroundColor: 'rgba(255, 255, 255, 0.08)' },
    closeIcon: '#EDE7FF',
    title: { color: '#FFFFFF' },
    message: { color: '#CFC7E6' },
    secondary: {
      button: {
        backgroundColor: 'rgba(255, 255, 255, 0.1)',
        borderWidth: 1,
        borderColor: 'rgba(255, 255, 255, 0.12)',
      },
      label: '#EDE7FF',
      icon: '#FFFFFF',
    },
  },
  light: {
    backdrop: { backgroundColor: 'rgba(36, 40, 78, 0.24)' },
    card: {
      backgroundColor: '#FFFFFF',
      borderColor: '#E4E8F4',
      boxShadow: '0 10px 22px rgba(92, 104, 165, 0.18)',
    },
    close: { backgroundColor: '#EEEAFE' },
    closeIcon: '#6044F4',
    title: { color: '#171B3B' },
    message: { color: '#667099' },
    secondary: {
      button: { backgroundColor: '#EEEAFE', borderWidth: 1, borderColor: '#DAD2FF' },
      label: '#6044F4',
      icon: '#6044F4',
    },
  },
};

const styles = StyleSheet.create({
  backdrop: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 28,
  },
  card: {
    width: '100%',
    maxWidth: 340,
    maxHeight: '82%',
    paddingBottom: 24,
    borderWidth: 1,
    borderRadius: 20,
    overflow: 'hidden',
  },
  content: { alignItems: 'center', paddingHorizontal: 20, paddingTop: 24 },
  close: {
    position: 'absolute',
    top: 10,
    right: 10,
    zIndex: 1,
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 17,
  },
  plate: {
    width: 56,
    height: 56,
    marginBottom: 14,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 28,
  },
  title: { fontSize: 18, lineHeight: 24, fontWeight: '900', textAlign: 'center' },
  besideClose: { paddingHorizontal: 28 },
  message: { marginTop: 8, fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
  actions: { flexDirection: 'row', gap: 10, marginTop: 20, marginHorizontal: 20 },
  action: {
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 23,
  },
  pressed: { opacity: 0.72 },
  disabled: { opacity: 0.56 },
  actionLabel: { flexShrink: 1, fontSize: 14, lineHeight: 18, fontWeight: '900', textAlign: 'center' },
});
