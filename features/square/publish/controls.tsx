import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ComponentProps, ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { createPress, type PressProps } from '@/ui/controls/press';
import { AppTextInput } from '@/ui/controls/text-input';
import type { MaterialIconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';

import { COLORS, look } from './look';

export const Button = createPress({ pressed: look.pressed.opacity });

export function GlyphButton({
  icon,
  size = 34,
  style,
  ...rest
}: PressProps & { icon: MaterialIconName; size?: number }) {
  return (
    <Button hitSlop={6} {...rest} style={[styles.round, { width: size, height: size }, style]}>
      <MaterialCommunityIcons name={icon} size={Math.round(size * 0.58)} color={COLORS.text} />
    </Button>
  );
}

/** On the corner of what it removes. */
export const RemoveButton = ({ style, ...rest }: PressProps & { size?: number }) => (
  <GlyphButton icon="close" size={24} {...rest} style={[styles.remove, style]} />
);

export function FilledButton({ label, isBusy, style, ...rest }: PressProps & { label: string; isBusy?: boolean }) {
  return (
    <Button aria-busy={isBusy} {...rest} style={[styles.filled, rest.disabled && styles.dimmed, style]}>
      {isBusy ? <ActivityIndicator size="small" color="#FFFFFF" /> : <Text style={look.title}>{label}</Text>}
    </Button>
  );
}

export const Chevron = () => <MaterialCommunityIcons name="chevron-right" size={20} color={COLORS.faint} />;

export const Field = ({ style, ...rest }: ComponentProps<typeof AppTextInput>) => (
  <AppTextInput placeholderTextColor={COLORS.faint} {...rest} style={[look.card, styles.field, style]} />
);

/** Nothing without a text. */
export function ErrorLine({ text, children }: { text: string; children?: ReactNode }) {
  if (!text) return null;
  return (
    <View style={styles.error}>
      <MaterialCommunityIcons name="alert-circle-outline" size={18} color={COLORS.danger} />
      <Text accessibilityRole="alert" style={styles.errorText}>
        {text}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  round: { alignItems: 'center', justifyContent: 'center', borderRadius: 22, backgroundColor: COLORS.accentTint },
  remove: { position: 'absolute', top: 6, right: 6, backgroundColor: 'rgba(5, 10, 24, 0.72)' },
  filled: {
    width: 68,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: COLORS.accent,
  },
  dimmed: { opacity: 0.6 },
  field: { height: 46, paddingHorizontal: 14, borderRadius: 10, color: COLORS.text, fontSize: 15 },
  error: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: 10,
    backgroundColor: 'rgba(229, 72, 77, 0.14)',
  },
  errorText: { flex: 1, color: COLORS.danger, fontSize: 13, lineHeight: 19 },
});
