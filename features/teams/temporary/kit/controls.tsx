import type { ComponentProps } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { createPress } from '@/ui/controls/press';
import { AppTextInput } from '@/ui/controls/text-input';
import { Text } from '@/ui/text';

import { COLORS } from './colors';

export const PressArea = createPress({ pressed: 0.72 });

type WideButtonProps = {
  label: string;
  accessibilityLabel?: string;
  /** For what takes something back. */
  isOutlined?: boolean;
  /** Disabled too, with a spinner. */
  isBusy?: boolean;
  disabled?: boolean;
  onPress?: () => void;
};

export function WideButton({ label, isOutlined, isBusy, disabled, ...rest }: WideButtonProps) {
  const color = disabled ? COLORS.soft : isOutlined ? COLORS.accent : '#FFFFFF';
  return (
    <PressArea
      {...rest}
      aria-busy={isBusy}
      disabled={disabled || isBusy}
      style={[styles.button, isOutlined && styles.outlined, isBusy && styles.busy, disabled && styles.inactive]}
    >
      {isBusy && <ActivityIndicator size="small" color={color} />}
      <Text style={[styles.label, { color }]}>{label}</Text>
    </PressArea>
  );
}

export const Field = (input: ComponentProps<typeof AppTextInput>) => (
  <AppTextInput placeholderTextColor={COLORS.soft} {...input} style={[styles.field, input.multiline && styles.lines]} />
);

const styles = StyleSheet.create({
  busy: { opacity: 0.72 },
  button: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 24,
    backgroundColor: COLORS.primary,
  },
  outlined: { borderWidth: 1, borderColor: COLORS.line, backgroundColor: COLORS.tint },
  inactive: { borderWidth: 0, backgroundColor: 'rgba(255, 255, 255, 0.09)' },
  label: { fontSize: 15, lineHeight: 20, fontWeight: '800' },
  field: {
    paddingHorizontal: 12,
    paddingVertical: 11,
    borderWidth: 1,
    borderColor: COLORS.line,
    borderRadius: 12,
    backgroundColor: COLORS.inset,
    color: COLORS.text,
    fontSize: 14,
    lineHeight: 20,
  },
  lines: { height: 84, textAlignVertical: 'top' },
});
