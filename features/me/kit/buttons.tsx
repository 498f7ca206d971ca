import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { createPress, type PressProps } from '@/ui/controls/press';
import type { MaterialIconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';

import { DARK, darkStyles } from './dark-look';

export const Press = createPress({ pressed: 0.75, disabled: 0.4 });

type PillButtonProps = Pick<PressProps, 'disabled' | 'style'> & {
  label: string;
  icon?: MaterialIconName;
  /** Given while the button's work runs: it stands beside a spinner, in place of icon and label. */
  busyLabel?: string | false;
  isQuiet?: boolean;
  isSmall?: boolean;
  onPress: () => void;
};

export function PillButton({ label, icon, busyLabel, isQuiet, isSmall, disabled, style, onPress }: PillButtonProps) {
  const color = isQuiet ? DARK.accent : '#FFFFFF';
  return (
    <Press
      accessibilityLabel={busyLabel || label}
      aria-busy={!!busyLabel}
      disabled={disabled || !!busyLabel}
      style={[styles.pill, isSmall && styles.small, { backgroundColor: isQuiet ? DARK.plate : DARK.primary }, style]}
      onPress={onPress}
    >
      {busyLabel ? (
        <ActivityIndicator size="small" color={color} />
      ) : (
        icon && <MaterialCommunityIcons name={icon} size={17} color={color} />
      )}
      <Text numberOfLines={1} style={[darkStyles.title, isSmall && styles.smallLabel, { color }]}>
        {busyLabel || label}
      </Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  pill: { height: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, borderRadius: 24 },
  small: { height: 36, gap: 4, paddingHorizontal: 8 },
  smallLabel: { fontSize: 13 },
});
