import { StyleSheet, Text as NativeText, type TextProps } from 'react-native';

/** All text of the app, in its font; a style of the caller's own wins. */
export function Text({ style, ...rest }: TextProps) {
  return <NativeText {...rest} style={[styles.font, style]} />;
}

const styles = StyleSheet.create({
  font: { fontFamily: 'sans-serif' },
});
