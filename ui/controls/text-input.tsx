import { StyleSheet, TextInput, type TextInputProps } from 'react-native';

/** The text field of all forms, in the app's font; a style of the caller's own wins. */
export function AppTextInput({ style, ...rest }: TextInputProps) {
  return <TextInput {...rest} style={[styles.font, style]} />;
}

const styles = StyleSheet.create({
  font: { fontFamily: 'sans-serif' },
});
