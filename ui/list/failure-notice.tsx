import { Pressable, StyleSheet, View } from 'react-native';

import { Text } from '../text';
import { TEXT } from '../text-sizes';
import { TournamentColors } from '../tokens';

type FailureNoticeProps = {
  text: string;
  retryLabel?: string;
  /** Read aloud in place of the label. */
  retryName?: string;
  disabled?: boolean;
  onRetry?: () => void;
};

/** On light pages, over rows that outlived a failed load. */
export function FailureNotice({ text, retryLabel = '重试', retryName, disabled, onRetry }: FailureNoticeProps) {
  return (
    <View accessibilityRole="alert" style={styles.notice}>
      <Text style={styles.text}>{text}</Text>
      {onRetry && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={retryName}
          disabled={disabled}
          style={styles.button}
          onPress={onRetry}
        >
          <Text style={styles.retry}>{retryLabel}</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 9,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: 12,
    backgroundColor: '#FFF1F0',
  },
  text: { ...TEXT.small, flex: 1, color: '#C4383A' },
  // As high as a finger, without moving the text.
  button: { margin: -12, padding: 12 },
  retry: { ...TEXT.small, color: TournamentColors.accentStrong, fontWeight: '700' },
});
