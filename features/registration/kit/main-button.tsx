import { Pressable, StyleSheet } from 'react-native';

import { FittedText } from '@/ui/fitted-text';
import { TournamentColors } from '@/ui/tokens';

type MainButtonProps = { label: string; isOutlined?: boolean; disabled?: boolean; onPress: () => void };

/** The way on from a page, as wide as its place. */
export function MainButton({ label, isOutlined = false, disabled = false, onPress }: MainButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      style={({ pressed }) => [
        styles.button,
        isOutlined && styles.outlined,
        pressed && styles.pressed,
        disabled && styles.disabled,
      ]}
      onPress={() => onPress()}
    >
      <FittedText minimumFontScale={0.7} style={[styles.label, isOutlined && styles.outlinedLabel]}>
        {label}
      </FittedText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: TournamentColors.accent,
    borderRadius: 23,
    backgroundColor: TournamentColors.accent,
  },
  outlined: { backgroundColor: TournamentColors.surface },
  pressed: { opacity: 0.8 },
  disabled: { opacity: 0.45 },
  label: { color: '#FFFFFF', fontSize: 15, lineHeight: 22, fontWeight: '800' },
  outlinedLabel: { color: TournamentColors.accent },
});
