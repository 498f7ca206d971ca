import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';

import { COMPANION_COLORS as COLORS } from '@/features/companions/colors';
import { Text } from '@/ui/text';

import { DIALOG_DANGER } from './action-dialog';

type PillButtonProps = {
  label: string;
  spoken?: string;
  tone?: 'primary' | 'danger';
  isLarge?: boolean;
  isLoading?: boolean;
  disabled?: boolean;
  onPress: () => void;
};

export const PillButton = ({ label, spoken = label, tone, isLarge, isLoading, disabled, onPress }: PillButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={spoken}
    aria-busy={isLoading}
    disabled={disabled || isLoading}
    style={({ pressed }) => [
      styles.button,
      isLarge && styles.large,
      tone === 'primary' && styles.primary,
      (pressed || disabled || isLoading) && styles.dimmed,
    ]}
    onPress={onPress}
  >
    {isLoading && <ActivityIndicator size={14} color={COLORS.text} />}
    <Text style={[styles.label, tone === 'danger' && styles.danger]}>{label}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  button: {
    height: 34,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: COLORS.border,
    borderRadius: 23,
  },
  large: { minWidth: 120, height: 46 },
  primary: { backgroundColor: COLORS.violet[0] },
  label: { color: COLORS.text, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  danger: { color: DIALOG_DANGER },
  dimmed: { opacity: 0.55 },
});
