import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '../text';
import { TEXT } from '../text-sizes';
import { TournamentColors } from '../tokens';

export type DateTimeFieldProps = {
  label: string;
  /** "2026-03-08 19:30" in UTC+8, wherever the device is; empty for none. */
  value: string;
  disabled?: boolean;
  /** Of the frame. */
  style?: StyleProp<ViewStyle>;
  onChange: (value: string) => void;
};

export const DATE_TIME_HINT = '打开日期和时间选择器';

/** What a date-and-time field looks like, on a phone and in a browser. */
export function DateTimeFace({ label, value, style }: Pick<DateTimeFieldProps, 'label' | 'value' | 'style'>) {
  return (
    <View style={[styles.face, style]}>
      <Text style={[styles.text, !value && styles.placeholder]}>{value || `请选择${label}`}</Text>
      <MaterialCommunityIcons name="calendar-outline" size={19} color={TournamentColors.textMuted} />
    </View>
  );
}

const styles = StyleSheet.create({
  face: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  text: { ...TEXT.body, flex: 1, color: TournamentColors.text },
  placeholder: { color: TournamentColors.textMuted },
});
