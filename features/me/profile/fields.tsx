import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppTextInput } from '@/ui/controls/text-input';
import { Text } from '@/ui/text';

import { Press } from '../kit/buttons';
import { DARK, darkStyles } from '../kit/dark-look';

const Label = ({ label, required }: { label: string; required?: boolean }) => (
  <Text style={styles.label}>
    {label}
    {required && <Text style={styles.required}> *</Text>}
  </Text>
);

type FieldProps = ComponentProps<typeof Label> & ComponentProps<typeof AppTextInput>;

export const Field = ({ label, required, style, ...input }: FieldProps) => (
  <View>
    <Label label={label} required={required} />
    <AppTextInput
      accessibilityLabel={label}
      placeholderTextColor={DARK.dim}
      {...input}
      style={[darkStyles.input, darkStyles.body, style]}
    />
  </View>
);

export const DateField = ({ label, value, onPress }: { label: string; value: string; onPress: () => void }) => (
  <View>
    <Label label={label} />
    <Press
      accessibilityLabel={`${label} ${value || '请选择生日'}`}
      style={[darkStyles.input, darkStyles.row]}
      onPress={onPress}
    >
      <Text style={[darkStyles.body, darkStyles.fill, !value && styles.unset]}>{value || '请选择生日'}</Text>
      <MaterialCommunityIcons name="calendar-month-outline" size={20} color={DARK.accent} />
    </Press>
  </View>
);

const GENDERS = [
  { sex: 2, label: '小姐姐', icon: 'gender-female', fill: '#D93D86' },
  { sex: 1, label: '小哥哥', icon: 'gender-male', fill: '#2F56D9' },
] as const;

export const GenderPills = ({ value, onChange }: { value: number; onChange: (sex: number) => void }) => (
  <View accessibilityRole="radiogroup" style={darkStyles.row}>
    {GENDERS.map(({ sex, label, icon, fill }) => {
      const isChosen = sex === value;
      const color = isChosen ? '#FFFFFF' : DARK.muted;
      return (
        <Press
          key={sex}
          accessibilityRole="radio"
          accessibilityLabel={label}
          aria-checked={isChosen}
          style={[darkStyles.input, darkStyles.row, styles.gender, isChosen && { backgroundColor: fill }]}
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
  label: { marginBottom: 6, color: DARK.muted, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  required: { color: DARK.danger },
  unset: { color: DARK.dim },
  gender: { flex: 1, justifyContent: 'center', gap: 6, borderRadius: 23 },
});
