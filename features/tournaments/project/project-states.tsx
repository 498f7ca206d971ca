/*
 * Draws the message that stands in for content and the button for more, both with the same pill
 * button. What ProjectState shows follows from its props: isLoading adds a spinner, while
 * retryLabel adds the failure icon, the alert role and the button. Whether something is loading is
 * known to the caller and not tracked here.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

type ProjectStateProps = {
  text: string;
  isLoading?: boolean;
  /** With it the text tells of a failure. */
  retryLabel?: string;
  /**
   * Has no effect without retryLabel, since the button is then not drawn.
   */
  onRetry?: () => void;
};

/** What stands where nothing can be shown yet, or at all. */
export function ProjectState({ text, isLoading = false, retryLabel, onRetry }: ProjectStateProps) {
  return (
    <View style={styles.state}>
      {isLoading && <ActivityIndicator color={TournamentColors.accent} />}
      {retryLabel && <Ionicons name="alert-circle-outline" size={36} color={TournamentColors.danger} />}
      <Text accessibilityRole={retryLabel ? 'alert' : undefined} style={styles.text}>
        {text}
      </Text>
      {retryLabel && <PillButton label={retryLabel} onPress={onRetry} />}
    </View>
  );
}

type MoreButtonProps = { label: string; isLoading: boolean; onPress: () => void };

export function MoreButton({ label, isLoading, onPress }: MoreButtonProps) {
  return (
    <View style={styles.more}>
      <PillButton label={label} isLoading={isLoading} onPress={onPress} />
    </View>
  );
}

type PillButtonProps = { label: string; isLoading?: boolean; onPress?: () => void };

function PillButton({ label, isLoading = false, onPress }: PillButtonProps) {
  // While loading, the spinner replaces the text, so the label is also given to screen readers
  // directly, and `disabled` keeps a second press from calling onPress again. hitSlop adds 4 on
  // each side: the 40-high pill takes touches over a height of 48.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={isLoading}
      disabled={isLoading}
      hitSlop={4}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      onPress={onPress}
    >
      {isLoading ? (
        <ActivityIndicator size="small" color={TournamentColors.accentStrong} />
      ) : (
        <Text style={styles.label}>{label}</Text>
      )}
    </Pressable>
  );
}

/**
 * The fixed height and minWidth keep the pill from collapsing when its label gives way to the
 * spinner. Padding takes 40 of the 150, so a label wider than 110 widens the pill.
 */
const styles = StyleSheet.create({
  state: { alignItems: 'center', gap: 12, paddingVertical: 36 },
  text: { color: TournamentColors.textMuted, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  more: { alignItems: 'center', marginTop: 14 },
  button: {
    minWidth: 150,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderRadius: 20,
    backgroundColor: TournamentColors.accentSoft,
  },
  pressed: { opacity: 0.75 },
  label: { color: TournamentColors.accentStrong, fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
