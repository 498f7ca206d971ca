import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet } from 'react-native';

import { Text } from '../text';
import { TEXT } from '../text-sizes';
import { Press } from './press';
import type { Skin } from './skins';

/** Whether something is chosen, within the row or card that is pressed to choose it. */
export const createTick = ({ onSoft, muted }: Skin) =>
  function Tick({ isOn }: { isOn: boolean }) {
    return (
      <MaterialCommunityIcons name={isOn ? 'check-circle' : 'circle-outline'} size={22} color={isOn ? onSoft : muted} />
    );
  };

type CheckBoxProps = {
  isOn: boolean;
  /** Beside the tick. */
  text?: string;
  /** Where no text is, or another says more. */
  accessibilityLabel?: string;
  disabled?: boolean;
  onPress: () => void;
};

export function createCheckBox(skin: Skin) {
  const Tick = createTick(skin);

  /** A tick that is pressed by itself, as large as a finger. */
  return function CheckBox({ isOn, text, ...press }: CheckBoxProps) {
    return (
      <Press accessibilityRole="checkbox" aria-checked={isOn} style={styles.box} {...press}>
        <Tick isOn={isOn} />
        {!!text && <Text style={[styles.text, { color: skin.text }]}>{text}</Text>}
      </Press>
    );
  };
}

const styles = StyleSheet.create({
  box: { minWidth: 44, minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  text: TEXT.body,
});
