import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet } from 'react-native';

import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { MALL_COLORS, look } from '../kit/tokens';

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
    <Press
      accessibilityRole="checkbox"
      accessibilityLabel={name}
      aria-checked={isTicked}
      disabled={disabled}
      style={styles.tick}
      onPress={onPress}
    >
      <Ionicons
        name={isTicked ? 'checkmark-circle' : 'ellipse-outline'}
        size={24}
        color={isTicked ? MALL_COLORS.primary : MALL_COLORS.muted}
      />
      {showsName && <Text style={look.body}>{name}</Text>}
    </Press>
  );
}

const styles = StyleSheet.create({
  tick: { minWidth: 42, minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
});
