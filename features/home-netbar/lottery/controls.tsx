/*
 * Provides the lottery's two pressable controls, a filled button and a text link, which share
 * their props and the order of their styles. The caller's `style` follows the base and can
 * override it, while the pressed and disabled looks come last and override both.
 */
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { Text } from '@/ui/text';

import { netbarLotteryStyles as look } from '../lottery-styles';

type ControlProps = { label: string; disabled?: boolean; style?: StyleProp<ViewStyle>; onPress: () => void };

/**
 * `!!hint` turns an empty hint into false, because React Native accepts no bare string outside a
 * Text.
 */
export function LotteryButton({ label, hint, disabled, style, onPress }: ControlProps & { hint?: string }) {
  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      style={({ pressed }) => [look.button, style, pressed && look.pressed, disabled && look.disabled]}
      onPress={onPress}
    >
      <Text style={look.white}>{label}</Text>
      {!!hint && <Text style={styles.hint}>{hint}</Text>}
    </Pressable>
  );
}

export function LotteryLink({ label, disabled, style, onPress }: ControlProps) {
  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      style={({ pressed }) => [styles.link, style, pressed && look.pressed, disabled && look.disabled]}
      onPress={onPress}
    >
      <Text style={look.link}>{label}</Text>
    </Pressable>
  );
}

/**
 * The link's text is small, so the minimum of 44 each way keeps it easy to hit.
 */
const styles = StyleSheet.create({
  hint: { color: '#EADCFF', fontSize: 11, lineHeight: 16 },
  link: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
