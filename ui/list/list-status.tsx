import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Pressable, StyleSheet, View } from 'react-native';

import { Spinner } from '../spinner';
import { Text } from '../text';
import { TEXT } from '../text-sizes';
import { REFRESH_COLOR } from './refresh';

type ListStatusProps = {
  is: 'loading' | 'failed' | 'end';
  text: string;
  retryLabel?: string;
  onRetry?: () => void;
};

/**
 * What became of a load, beside the rows that a list still holds: under the last one, or over the first.
 * Centred, because the way back to the top floats at the right.
 */
export function ListStatus({ is, text, retryLabel, onRetry }: ListStatusProps) {
  return (
    <View accessibilityRole={is === 'failed' ? 'alert' : undefined} style={styles.status}>
      {is === 'loading' && <Spinner size="small" color={REFRESH_COLOR} />}
      {is === 'failed' && <MaterialCommunityIcons name="alert-circle-outline" size={18} color="#F0647F" />}
      <Text style={styles.text}>{text}</Text>
      {retryLabel && (
        <Pressable accessibilityRole="button" style={styles.button} onPress={onRetry}>
          <Text style={styles.retry}>{retryLabel}</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  status: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingVertical: 18,
    paddingHorizontal: 16,
  },
  // Both can be read on light pages and on dark ones.
  text: { ...TEXT.small, flexShrink: 1, color: '#7C86A5' },
  // As high as a finger, without moving the text.
  button: { margin: -12, padding: 12 },
  retry: { ...TEXT.small, color: '#8B5CF6', fontWeight: '700' },
});
