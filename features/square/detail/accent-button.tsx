import { ActivityIndicator, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { Text } from '@/ui/text';

import { SquareColors } from '../pieces/look';
import { Press } from '../pieces/press';

type AccentButtonProps = {
  text: string;
  /** For a screen reader. */
  label: string;
  /** Disabled too, with a spinner in the place of its text. */
  isBusy?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
};

export function AccentButton({ text, isBusy = false, disabled, style, label, ...press }: AccentButtonProps) {
  return (
    <Press
      {...press}
      accessibilityLabel={label}
      aria-busy={isBusy}
      disabled={disabled || isBusy}
      style={[styles.button, style]}
    >
      {isBusy ? <ActivityIndicator size="small" color="#FFFFFF" /> : <Text style={styles.text}>{text}</Text>}
    </Press>
  );
}

const styles = StyleSheet.create({
  button: {
    minWidth: 68,
    minHeight: 42,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 18,
    borderRadius: 21,
    backgroundColor: SquareColors.accent,
  },
  text: { color: '#FFFFFF', fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
