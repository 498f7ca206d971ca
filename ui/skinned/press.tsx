import { Pressable, type PressableProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { described } from '../described';

export type PressProps = Omit<PressableProps, 'style' | 'onPress'> & {
  style?: StyleProp<ViewStyle>;
  /** What a screen reader adds to the label, which stands in for all texts within. */
  description?: string;
  /** Gets no event, which a handler with an optional parameter would mistake for its argument. */
  onPress?: () => void;
};

/** Whatever can be pressed, in any shape and colour: it pales alike everywhere. Another role may be given. */
export function Press({ style, description, onPress, ...rest }: PressProps) {
  return (
    <Pressable
      accessibilityRole="button"
      {...rest}
      {...(description && described(description))}
      style={({ pressed }) => [style, pressed && styles.pressed, rest.disabled && styles.disabled]}
      onPress={onPress && (() => onPress())}
    />
  );
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.75 },
  disabled: { opacity: 0.45 },
});
