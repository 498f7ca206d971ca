import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';

export type PressProps = Omit<PressableProps, 'style' | 'onPress'> & {
  style?: StyleProp<ViewStyle>;
  /** Gets no event, which a handler with an optional parameter would mistake for its argument. */
  onPress?: () => void;
};

/** An area's bare button, of any shape: it pales by the area's own measure. Another role may be given. */
export function createPress(opacity: { pressed: number; disabled?: number }) {
  const whilePressed = { opacity: opacity.pressed };
  const whileDisabled = opacity.disabled !== undefined && { opacity: opacity.disabled };

  return function Press({ style, onPress, ...rest }: PressProps) {
    return (
      <Pressable
        accessibilityRole="button"
        {...rest}
        style={({ pressed }) => [style, pressed && whilePressed, rest.disabled && whileDisabled]}
        onPress={onPress && (() => onPress())}
      />
    );
  };
}
