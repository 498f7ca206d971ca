import { StyleSheet } from 'react-native';

import { Text } from '@/ui/text';

import { darkStyles } from './dark-look';

/** Under the field that it is about; nothing without a text. */
export const ErrorLine = ({ text }: { text: string }) =>
  text ? (
    <Text accessibilityRole="alert" style={[darkStyles.error, styles.line]}>
      {text}
    </Text>
  ) : null;

const styles = StyleSheet.create({
  line: { marginTop: 10 },
});
