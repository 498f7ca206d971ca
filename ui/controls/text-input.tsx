import type { ComponentPropsWithRef } from 'react';
import { StyleSheet, TextInput } from 'react-native';

/** The text field of all forms, in the app's font; a style of the caller's own wins. */
export function AppTextInput({ style, ...rest }: ComponentPropsWithRef<typeof TextInput>) {
  return <TextInput {...rest} style={[styles.font, style]} />;
}

const styles = StyleSheet.create({
  font: { fontFamily: 'sans-serif' },
});
