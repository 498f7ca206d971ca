import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet } from 'react-native';

import type { IoniconName } from '../icon-names';
import { TournamentColors } from '../tokens';

type HeaderButtonProps = { icon: IoniconName; iconSize?: number; label: string; onPress: () => void };

/** Also for a button with a glyph and states of its own. */
export const HEADER_BUTTON_SHAPE = {
  width: 44,
  height: 44,
  alignItems: 'center',
  justifyContent: 'center',
  borderWidth: 1,
  borderColor: TournamentColors.line,
  borderRadius: 22,
  backgroundColor: TournamentColors.surface,
} as const;

/** For the right end of a light page's header. */
export function HeaderButton({ icon, iconSize = 21, label, onPress }: HeaderButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={8}
      style={({ pressed }) => [HEADER_BUTTON_SHAPE, pressed && styles.pressed]}
      onPress={onPress}
    >
      <Ionicons name={icon} size={iconSize} color={TournamentColors.text} />
    </Pressable>
  );
}

export const ShareButton = (button: Omit<HeaderButtonProps, 'icon'>) => (
  <HeaderButton {...button} icon="share-social-outline" />
);

const styles = StyleSheet.create({
  pressed: { opacity: 0.78, transform: [{ scale: 0.96 }] },
});
