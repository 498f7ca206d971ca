import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet } from 'react-native';

import { Text } from '@/ui/text';

import { MALL_COLORS } from '../kit/tokens';

type TickProps = {
  /** Read aloud, and written beside the circle with `showsName`. */
  name: string;
  showsName?: boolean;
  isTicked: boolean;
  disabled?: boolean;
  onPress: () => void;
};

export function Tick({ name, showsName = false, isTicked, disabled = false, onPress }: TickProps) {
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={name}
      aria-checked={isTicked}
      disabled={disabled}
      style={[styles.tick, disabled && styles.disabled]}
      onPress={onPress}
    >
      <Ionicons
        name={isTicked ? 'checkmark-circle' : 'ellipse-outline'}
        size={24}
        color={isTicked ? MALL_COLORS.primary : MALL_COLORS.muted}
      />
      {showsName && <Text style={styles.name}>{name}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tick: { minWidth: 42, minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  disabled: { opacity: 0.3 },
  name: { color: MALL_COLORS.ink, fontSize: 14, lineHeight: 20 },
});
