import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';

import { squareStyles } from './look';

type PressProps = Omit<PressableProps, 'style'> & { label?: string; style?: StyleProp<ViewStyle> };

/** A button of any shape, dimmed under the finger and while it is disabled. */
export function Press({ label, style, ...rest }: PressProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      {...rest}
      style={({ pressed }) => [style, (pressed || rest.disabled) && squareStyles.dimmed]}
    />
  );
}
