import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

type BackToTopButtonProps = {
  bottom?: number;
  right?: number;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** Floats over scrolling content, which its caller scrolls. */
export function BackToTopButton({ bottom = 84, right = 20, onPress, style }: BackToTopButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="回到顶部"
      style={({ pressed }) => [styles.button, { bottom, right }, pressed && styles.pressed, style]}
      onPress={onPress}
    >
      <Ionicons name="arrow-up" size={24} color="#FFFFFF" />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    width: 54,
    height: 54,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'rgba(182, 94, 255, 0.82)',
    borderRadius: 27,
    backgroundColor: 'rgba(59, 23, 128, 0.92)',
    boxShadow: '0 6px 12px rgba(142, 61, 255, 0.36)',
  },
  pressed: { opacity: 0.86, transform: [{ scale: 0.96 }] },
});
