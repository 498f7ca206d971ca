import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

import { createPress } from '@/ui/controls/press';
import { AppTextInput } from '@/ui/controls/text-input';

import { COLORS } from './colors';

export const PressArea = createPress({ pressed: 0.72 });

export const Field = (input: ComponentProps<typeof AppTextInput>) => (
  <AppTextInput placeholderTextColor={COLORS.soft} {...input} style={[styles.field, input.multiline && styles.lines]} />
);

const styles = StyleSheet.create({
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
