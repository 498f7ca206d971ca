import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { router } from 'expo-router';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

export const APP_BACK_BUTTON_SIZE = 44;

type AppBackButtonProps = {
  accessibilityLabel?: string;
  disabled?: boolean;
  iconColor?: string;
  iconSize?: number;
  /** Without it the router goes back. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
};

export function AppBackButton({
  accessibilityLabel = '返回',
  disabled,
  iconColor = '#FFFFFF',
  iconSize = 28,
  onPress = router.back,
  style,
}: AppBackButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      disabled={disabled}
      hitSlop={8}
      style={({ pressed }) => [styles.button, style, pressed && styles.pressed, disabled && styles.disabled]}
      onPress={() => onPress()}
    >
      <MaterialCommunityIcons name="chevron-left" size={iconSize} color={iconColor} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: APP_BACK_BUTTON_SIZE,
    height: APP_BACK_BUTTON_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'rgba(173, 94, 255, 0.58)',
    borderRadius: APP_BACK_BUTTON_SIZE / 2,
    backgroundColor: 'rgba(8, 14, 36, 0.74)',
  },
  pressed: { opacity: 0.78, transform: [{ scale: 0.96 }] },
  disabled: { opacity: 0.42 },
});
