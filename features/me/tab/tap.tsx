import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';

type TapProps = Omit<PressableProps, 'style'> & { style?: StyleProp<ViewStyle> };

/** A button of the tab: it dims while pressed. */
export function Tap({ style, ...button }: TapProps) {
  return (
    <Pressable accessibilityRole="button" {...button} style={({ pressed }) => [style, pressed && { opacity: 0.75 }]} />
  );
}
