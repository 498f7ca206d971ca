import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';

import { Text } from '../text';
import { TournamentColors } from '../tokens';

type SoftButtonProps = {
  label: string;
  /** Beside the spinner; without it the spinner stands alone. */
  loadingLabel?: string;
  isLoading?: boolean;
  disabled?: boolean;
  onPress?: () => void;
};

/** On light pages, for what is offered on the side: one page more, another try. */
export function SoftButton({ label, loadingLabel, isLoading = false, disabled = false, onPress }: SoftButtonProps) {
  const text = isLoading ? loadingLabel : label;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={text ?? label}
      aria-busy={isLoading}
      disabled={disabled || isLoading}
      style={({ pressed }) => [styles.button, (pressed || disabled) && styles.dimmed]}
      onPress={onPress}
    >
      {isLoading && <ActivityIndicator size="small" color={TournamentColors.accentStrong} />}
      {text && <Text style={styles.label}>{text}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minWidth: 140,
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 20,
    borderRadius: 22,
    backgroundColor: TournamentColors.accentSoft,
  },
  dimmed: { opacity: 0.7 },
  label: { color: TournamentColors.accentStrong, fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
