import { Pressable, type PressableProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

type ChatButtonProps = Omit<PressableProps, 'style' | 'onPress'> & {
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
};

/** Everything that can be pressed in a chat: it pales under the finger, and more when disabled. */
export function ChatButton({ style, disabled, onPress, ...rest }: ChatButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      {...rest}
      disabled={disabled}
      style={({ pressed }) => [style, pressed && styles.pressed, disabled && styles.disabled]}
      onPress={() => onPress?.()}
    />
  );
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.82 },
  disabled: { opacity: 0.45 },
});
