import { Pressable, StyleSheet } from 'react-native';

import { Spinner } from '../spinner';
import { Text } from '../text';
import { TournamentColors, type Variant } from '../tokens';

type SoftButtonProps = {
  label: string;
  /** Where the label alone would say too little. */
  accessibilityLabel?: string;
  /** Beside the spinner; without it the spinner stands alone. */
  loadingLabel?: string;
  isLoading?: boolean;
  disabled?: boolean;
  variant?: Variant;
  onPress?: () => void;
};

const COLORS = {
  light: { ground: TournamentColors.accentSoft, label: TournamentColors.accentStrong },
  dark: { ground: 'rgba(126, 89, 255, 0.18)', label: '#C9A8FF' },
};

/** For what is offered on the side: one page more, another try. */
export function SoftButton(props: SoftButtonProps) {
  const { label, loadingLabel, isLoading = false, disabled = false, variant = 'light', onPress } = props;
  const colors = COLORS[variant];
  const text = isLoading ? loadingLabel : label;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={props.accessibilityLabel ?? text ?? label}
      aria-busy={isLoading}
      disabled={disabled || isLoading}
      style={({ pressed }) => [
        styles.button,
        { backgroundColor: colors.ground },
        (pressed || disabled) && styles.dimmed,
      ]}
      onPress={onPress}
    >
      {isLoading && <Spinner size="small" color={colors.label} />}
      {!!text && <Text style={[styles.label, { color: colors.label }]}>{text}</Text>}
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
  },
  dimmed: { opacity: 0.7 },
  label: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
