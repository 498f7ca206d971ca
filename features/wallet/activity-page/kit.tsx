import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { AppBackdrop, AppModal } from '@/ui/overlay/modal';
import { createKit } from '@/ui/skinned/create-kit';
import { Press } from '@/ui/skinned/press';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { PLATFORM_ACTIVITY_COLORS as COLORS } from '../activity/constants';

/** The shared pieces in this page's colours. */
export const Activity = createKit({
  text: COLORS.text,
  muted: COLORS.muted,
  card: COLORS.surface,
  line: COLORS.border,
  inset: COLORS.background,
  main: [COLORS.purpleLight, COLORS.purple],
  onMain: COLORS.surface,
  soft: COLORS.lavender,
  onSoft: COLORS.purple,
  danger: COLORS.danger,
});

const VARIANTS = {
  plain: { gradient: [COLORS.purpleLight, COLORS.purple], borderColor: '#BD93FF', color: COLORS.surface },
  gold: { gradient: ['#FFE58D', COLORS.gold], borderColor: '#BD93FF', color: COLORS.text },
  secondary: { gradient: [COLORS.lavender, COLORS.lavender], borderColor: COLORS.border, color: COLORS.text },
} as const;

type ActivityButtonProps = {
  label: string;
  onPress: () => unknown;
  disabled?: boolean;
  busy?: boolean;
  gold?: boolean;
  secondary?: boolean;
};

export function ActivityButton({ label, onPress, disabled, busy = false, gold, secondary }: ActivityButtonProps) {
  const { gradient, borderColor, color } = VARIANTS[secondary ? 'secondary' : gold ? 'gold' : 'plain'];
  const isBlocked = disabled || busy;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={busy}
      disabled={isBlocked}
      style={({ pressed }) => [styles.button, { borderColor }, pressed && styles.pressed, isBlocked && styles.blocked]}
      onPress={() => onPress()}
    >
      <LinearGradient colors={gradient} style={styles.buttonFace}>
        {busy && <Spinner color={color} />}
        <Text numberOfLines={1} style={[styles.caption, { color }]}>
          {label}
        </Text>
      </LinearGradient>
    </Pressable>
  );
}

type ActivityOverlayProps = {
  /** Its name for a screen reader. */
  label: string;
  visible: boolean;
  onClose: () => void;
  /** With it the panel sits at the bottom and the veil closes it; without, it stands in the middle. */
  veilLabel?: string;
  panelStyle: StyleProp<ViewStyle>;
  children: ReactNode;
};

export function ActivityOverlay({ label, visible, onClose, veilLabel, panelStyle, children }: ActivityOverlayProps) {
  return (
    <AppModal animationType="fade" label={label} visible={visible} onRequestClose={() => onClose()}>
      <View style={[styles.veil, veilLabel ? styles.atBottom : styles.inMiddle]}>
        {!!veilLabel && <AppBackdrop accessibilityLabel={veilLabel} onPress={onClose} />}
        <View aria-modal style={[styles.panel, panelStyle]}>
          {children}
        </View>
      </View>
    </AppModal>
  );
}

type CloseButtonProps = { label: string; disabled?: boolean; onPress: () => void };

/** In the top right corner of an overlay's panel. */
export function CloseButton({ label, disabled, onPress }: CloseButtonProps) {
  return (
    <Press accessibilityLabel={label} disabled={disabled} style={styles.close} onPress={onPress}>
      <MaterialCommunityIcons name="close" size={22} color={COLORS.muted} />
    </Press>
  );
}

export function Notice({ children }: { children: ReactNode }) {
  return <View style={styles.notice}>{children}</View>;
}

export function ErrorText({ children }: { children: string }) {
  return (
    <Text accessibilityRole="alert" style={[look.note, styles.error]}>
      {children}
    </Text>
  );
}

export function Footnote({ text, smallPrint }: { text: string; smallPrint: string }) {
  return (
    <View style={styles.footnote}>
      <Text style={look.note}>{text}</Text>
      <Text style={[look.note, styles.smallPrint]}>{smallPrint}</Text>
    </View>
  );
}

const muted = { ...TEXT.note, color: COLORS.muted };

export const look = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  fill: { flex: 1, minWidth: 0 },
  title: { color: COLORS.text, fontSize: 20, lineHeight: 28, fontWeight: '700' },
  strong: { ...TEXT.label, color: COLORS.text, fontWeight: '600' },
  muted,
  note: { ...TEXT.small, color: COLORS.muted, textAlign: 'center' },
});

const styles = StyleSheet.create({
  button: { width: '100%', overflow: 'hidden', borderWidth: 1, borderRadius: 28 },
  buttonFace: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 20,
  },
  caption: { ...TEXT.title, flexShrink: 1, fontWeight: '600' },
  pressed: { opacity: 0.8 },
  blocked: { opacity: 0.55 },
  veil: { flex: 1, alignItems: 'center', backgroundColor: 'rgba(33,19,60,0.45)' },
  atBottom: { justifyContent: 'flex-end' },
  inMiddle: { justifyContent: 'center', padding: 24 },
  panel: { width: '100%', maxHeight: '85%', gap: 14, padding: 20, backgroundColor: COLORS.surface },
  close: { position: 'absolute', top: 11, right: 9, padding: 12 },
  notice: {
    alignItems: 'center',
    gap: 10,
    padding: 16,
    borderWidth: 1,
    borderColor: COLORS.border,
    borderRadius: 18,
    backgroundColor: COLORS.background,
  },
  error: { color: COLORS.danger },
  footnote: { gap: 2 },
  smallPrint: TEXT.caption,
});
