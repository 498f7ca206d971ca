import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

import { AppTextInput } from '@/ui/controls/text-input';

import { DARK, darkStyles } from '../kit/dark-look';

/** A password in a dialog. */
export const SecretField = (input: ComponentProps<typeof AppTextInput>) => (
  <AppTextInput
    secureTextEntry
    autoCapitalize="none"
    accessibilityLabel={input.placeholder}
    placeholderTextColor={DARK.dim}
    {...input}
    style={[darkStyles.input, darkStyles.body, styles.field]}
  />
);

const styles = StyleSheet.create({
  field: { alignSelf: 'stretch', marginTop: 14 },
});
