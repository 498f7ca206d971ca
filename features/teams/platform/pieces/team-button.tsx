import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Pressable, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

type TeamButtonProps = {
  title: string;
  icon?: MaterialIconName;
  disabled?: boolean;
  secondary?: boolean;
  /** Wins over `secondary`. */
  danger?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  onPress: () => void;
};

const LOOKS = {
  main: { backgroundColor: TournamentColors.accent, color: '#FFFFFF' },
  secondary: { backgroundColor: TournamentColors.accentSoft, color: TournamentColors.accent },
  danger: { backgroundColor: '#D6336C', color: '#FFFFFF' },
};

export function TeamButton({ title, icon, disabled, secondary, danger, style, textStyle, onPress }: TeamButtonProps) {
  const { backgroundColor, color } = LOOKS[danger ? 'danger' : secondary ? 'secondary' : 'main'];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={title}
      disabled={disabled}
      style={({ pressed }) => [
        styles.button,
        { backgroundColor },
        pressed && styles.pressed,
        disabled && styles.disabled,
        style,
      ]}
      onPress={() => onPress()}
    >
      {icon && <MaterialCommunityIcons name={icon} size={19} color={color} />}
      <Text style={[styles.title, { color }, textStyle]}>{title}</Text>
    </Pressable>
  );
}

/** For the buttons inside a row. */
export const SmallTeamButton = (button: Omit<TeamButtonProps, 'style' | 'textStyle'>) => (
  <TeamButton {...button} style={styles.small} textStyle={styles.smallTitle} />
);

const styles = StyleSheet.create({
  button: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 22,
    borderRadius: 999,
  },
  pressed: { opacity: 0.8 },
  disabled: { opacity: 0.45 },
  title: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
  small: { minHeight: 34, paddingHorizontal: 13 },
  smallTitle: { fontSize: 12, lineHeight: 16 },
});
