import { Pressable, type PressableProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

type PanelButtonProps = Pick<PressableProps, 'accessibilityLabel' | 'disabled'> & {
  label: string;
  /** A small second line of a main button. */
  hint?: string;
  /** From the one thing to do down to a bare word. */
  look?: 'main' | 'soft' | 'link';
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
};

/** The button of a venue's panels, on the players' side and the owner's. */
export function PanelButton({ label, hint, look = 'soft', style, onPress, ...rest }: PanelButtonProps) {
  return (
    <Pressable
      {...rest}
      accessibilityRole="button"
      style={({ pressed }) => [
        styles.button,
        styles[look],
        style,
        pressed && styles.pressed,
        rest.disabled && styles.disabled,
      ]}
      onPress={() => onPress?.()}
    >
      <Text style={[styles.label, look === 'main' && styles.mainLabel]}>{label}</Text>
      {!!hint && <Text style={styles.hint}>{hint}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: 44, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 16, borderRadius: 22 },
  main: { backgroundColor: HOME_COLORS.primary },
  soft: { backgroundColor: '#EFE8FF' },
  link: { minWidth: 44, paddingHorizontal: 0 },
  pressed: { opacity: 0.75 },
  disabled: { opacity: 0.5 },
  label: { color: HOME_COLORS.primary, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  mainLabel: { color: '#FFFFFF' },
  hint: { color: '#EADCFF', fontSize: 11, lineHeight: 15 },
});
