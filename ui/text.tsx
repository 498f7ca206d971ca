import type { Ref } from 'react';
import { StyleSheet, Text as NativeText, type TextInstance, type TextProps } from 'react-native';

/** All text of the app, in its font; a style of the caller's own wins. */
export function Text({ style, ...rest }: TextProps & { ref?: Ref<TextInstance> }) {
  return <NativeText {...rest} style={[styles.font, style]} />;
}

const styles = StyleSheet.create({
  font: { fontFamily: 'sans-serif' },
});
