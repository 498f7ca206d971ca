import type { ComponentProps } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { AppTextInput } from '@/ui/controls/text-input';
import { Text } from '@/ui/text';

type GrowingInputProps = Omit<ComponentProps<typeof AppTextInput>, 'style' | 'multiline'> & {
  value: string;
  placeholder: string;
  /** How tall it may be. */
  style?: StyleProp<ViewStyle>;
  textStyle: StyleProp<TextStyle>;
};

/** As high as its text. A browser's field doesn't grow by itself: an unseen twin gives it its height. */
export function GrowingInput({ style, textStyle, ...input }: GrowingInputProps) {
  return (
    <View style={style}>
      <Text aria-hidden style={[textStyle, styles.twin]}>{`${input.value || input.placeholder} `}</Text>
      <AppTextInput {...input} multiline style={[textStyle, StyleSheet.absoluteFill]} />
    </View>
  );
}

const styles = StyleSheet.create({
  twin: { opacity: 0 },
});
