import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Pressable, type PressableProps, StyleSheet } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { panelStyles } from './panel-styles';

type IconButtonProps = Pick<PressableProps, 'disabled' | 'aria-expanded'> & {
  icon: MaterialIconName;
  label: string;
  onPress: () => void;
};

/** At the right of a panel's title. */
export function IconButton({ icon, label, onPress, ...rest }: IconButtonProps) {
  return (
    <Pressable
      {...rest}
      accessibilityRole="button"
      accessibilityLabel={label}
      style={({ pressed }) => [styles.button, pressed && styles.pressed, rest.disabled && styles.disabled]}
      onPress={() => onPress()}
    >
      <MaterialCommunityIcons name={icon} size={21} color={HOME_COLORS.secondary} />
    </Pressable>
  );
}

/** Nothing where there is no text. */
export function ErrorLine({ text }: { text: string }) {
  return text ? (
    <Text accessibilityRole="alert" style={panelStyles.error}>
      {text}
    </Text>
  ) : null;
}

const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
  pressed: { backgroundColor: HOME_COLORS.muted },
  disabled: { opacity: 0.4 },
});
