import type { ComponentPropsWithRef } from 'react';
import { StyleSheet, TextInput, type TextInputKeyPressEvent, type TextInputSubmitEditingEvent } from 'react-native';

/**
 * As on a phone, and calm when it has the focus. A field of several lines sends on Enter too, if it
 * sends at all, and keeps the focus; Shift+Enter starts a line there.
 */
export function AppTextInput({ style, onKeyPress, ...rest }: ComponentPropsWithRef<typeof TextInput>) {
  const { multiline, onSubmitEditing } = rest;

  const handleKeyPress = (event: TextInputKeyPressEvent) => {
    onKeyPress?.(event);
    const key = event.nativeEvent as unknown as KeyboardEvent & { text: string };
    // The Enter that ends a composition has the key code 229 where `isComposing` is already false.
    const isSend = key.key === 'Enter' && !key.shiftKey && !key.isComposing && key.keyCode !== 229;
    if (!multiline || !onSubmitEditing || !isSend) return;
    event.preventDefault();
    key.text = (key.target as HTMLTextAreaElement).value;
    onSubmitEditing(event as unknown as TextInputSubmitEditingEvent);
  };

  // Read by the styles of the page, which colour the frame of the field in use.
  const dataSet = { framed: !!StyleSheet.flatten(style)?.borderWidth };
  return <TextInput {...rest} {...{ dataSet }} style={[styles.field, style]} onKeyPress={handleKeyPress} />;
}

const styles = StyleSheet.create({
  field: { fontFamily: 'sans-serif', outlineStyle: 'solid', outlineWidth: 0 },
});
