import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';

/** A password in a dialog. */
export const SecretField = (input: ComponentProps<typeof Dark.Field>) => (
  <View style={styles.place}>
    <Dark.Field secureTextEntry autoCapitalize="none" accessibilityLabel={input.placeholder} {...input} />
  </View>
);

const styles = StyleSheet.create({
  place: { alignSelf: 'stretch', marginTop: 14 },
});
