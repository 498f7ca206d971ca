import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import type { IoniconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';

import { MALL_COLORS } from './tokens';

const { primary, surface, line, warning, muted } = MALL_COLORS;

const LOOKS = {
  primary: { backgroundColor: primary, borderColor: primary, color: surface },
  secondary: { backgroundColor: surface, borderColor: line, color: primary },
  danger: { backgroundColor: warning, borderColor: warning, color: surface },
};
const DISABLED = { backgroundColor: '#ECEAF0', borderColor: '#ECEAF0', color: muted };

type MallButtonProps = {
  title: string;
  onPress?: () => void;
  disabled?: boolean;
  variant?: keyof typeof LOOKS;
  icon?: IoniconName;
  style?: StyleProp<ViewStyle>;
};

export function MallButton({ title, onPress, disabled = false, variant = 'primary', icon, style }: MallButtonProps) {
  const { color, ...ground } = disabled ? DISABLED : LOOKS[variant];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={title}
      disabled={disabled}
      style={({ pressed }) => [styles.button, ground, pressed && styles.pressed, style]}
      onPress={() => onPress?.()}
    >
      {!!icon && <Ionicons name={icon} size={18} color={color} />}
      <Text style={[styles.title, { color }]}>{title}</Text>
    </Pressable>
  );
}

type MallTextButtonProps = {
  title: string;
  accessibilityLabel?: string;
  disabled?: boolean;
  color?: string;
  onPress: () => void;
};

/** A word to press, within a row of text. */
export function MallTextButton({ title, accessibilityLabel, disabled, color = primary, onPress }: MallTextButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      disabled={disabled}
      hitSlop={8}
      style={({ pressed }) => [styles.word, pressed && styles.pressed]}
      onPress={() => onPress()}
    >
      <Text style={[styles.wordTitle, { color: disabled ? muted : color }]}>{title}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 20,
    borderWidth: 1,
    borderRadius: 22,
  },
  pressed: { opacity: 0.82 },
  title: { fontSize: 15, lineHeight: 20, fontWeight: '700' },
  word: { minHeight: 32, justifyContent: 'center', paddingHorizontal: 4 },
  wordTitle: { fontSize: 13, lineHeight: 18, fontWeight: '700' },
});
