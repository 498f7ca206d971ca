import { Pressable, type PressableProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { described } from '../described';
import type { ButtonStates } from './skins';

export type PressProps = Omit<PressableProps, 'style' | 'onPress'> & {
  style?: StyleProp<ViewStyle>;
  states?: Pick<ButtonStates, 'pressed' | 'disabled'>;
  /** What a screen reader adds to the label, which stands in for all texts within. */
  description?: string;
  /** Gets no event, which a handler with an optional parameter would mistake for its argument. */
  onPress?: () => void;
};

/** Whatever can be pressed, in any shape and colour: it pales alike everywhere. Another role may be given. */
export function Press({ style, states = styles, description, onPress, ...rest }: PressProps) {
  const isSelected = rest.accessibilityRole ? undefined : rest['aria-selected'];
  return (
    <Pressable
      accessibilityRole="button"
      {...rest}
      {...(isSelected !== undefined && selectedButton(isSelected))}
      {...(description && described(description))}
      style={({ pressed }) => [style, pressed && states.pressed, rest.disabled && states.disabled]}
      onPress={onPress && (() => onPress())}
    />
  );
}

/** In a browser a button can't be selected, only pressed, a word that a phone doesn't know. */
const selectedButton = (selected: boolean) => ({
  'aria-selected': undefined,
  'aria-pressed': selected,
  accessibilityState: { selected },
});

const styles = StyleSheet.create({
  pressed: { opacity: 0.75 },
  disabled: { opacity: 0.45 },
});
