import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { darkStyles } from '../kit/dark-look';

type DateFieldProps = { label: string; value: string; disabled: boolean; onPress: () => void };

export const DateField = ({ label, value, ...button }: DateFieldProps) => (
  <Dark.Field label={label}>
    <Press
      {...button}
      accessibilityLabel={`${label} ${value || '请选择生日'}`}
      style={[Dark.fieldFrame, darkStyles.row]}
    >
      <Text style={[darkStyles.body, darkStyles.fill, !value && styles.unset]}>{value || '请选择生日'}</Text>
      <MaterialCommunityIcons name="calendar-month-outline" size={20} color={Dark.skin.onSoft} />
    </Press>
  </Dark.Field>
);

const GENDERS = [
  { sex: 2, label: '小姐姐', icon: 'gender-female', fill: '#CC3379' },
  { sex: 1, label: '小哥哥', icon: 'gender-male', fill: '#2F56D9' },
] as const;

type GenderPillsProps = { value: number; disabled: boolean; onChange: (sex: number) => void };

export const GenderPills = ({ value, disabled, onChange }: GenderPillsProps) => (
  <View accessibilityRole="radiogroup" style={darkStyles.row}>
    {GENDERS.map(({ sex, label, icon, fill }) => {
      const isChosen = sex === value;
      const color = isChosen ? '#FFFFFF' : Dark.skin.muted;
      return (
        <Press
          key={sex}
          accessibilityRole="radio"
          accessibilityLabel={label}
          aria-checked={isChosen}
          disabled={disabled}
          style={[Dark.fieldFrame, darkStyles.row, styles.gender, isChosen && { backgroundColor: fill }]}
          onPress={() => onChange(sex)}
        >
          <MaterialCommunityIcons name={icon} size={18} color={color} />
          <Text style={[darkStyles.title, { color }]}>{label}</Text>
        </Press>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  unset: { color: Dark.skin.muted },
  gender: { flex: 1, justifyContent: 'center', gap: 6, borderRadius: 23 },
});
