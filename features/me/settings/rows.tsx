import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { AppSwitch } from '@/ui/controls/switch';
import type { MaterialIconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';

import { DARK, darkStyles } from '../kit/dark-look';

export const DANGER = { color: '#FF9AAF', plate: 'rgba(255, 101, 132, 0.25)' };

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text accessibilityRole="header" style={styles.heading}>
      {title}
    </Text>
    <View style={[darkStyles.card, styles.rows]}>{children}</View>
  </View>
);

type LabelProps = { icon: MaterialIconName; title: string; danger?: boolean };

const Label = ({ icon, title, danger }: LabelProps) => (
  <>
    <View aria-hidden style={[darkStyles.centred, styles.plate, danger && { backgroundColor: DANGER.plate }]}>
      <MaterialCommunityIcons name={icon} size={20} color={danger ? DANGER.color : DARK.accent} />
    </View>
    <Text numberOfLines={2} style={[darkStyles.title, darkStyles.fill, danger && { color: DANGER.color }]}>
      {title}
    </Text>
  </>
);

type SettingRowProps = LabelProps & {
  value?: string;
  valueColor?: string;
  showChevron?: boolean;
  onPress?: () => void;
};

export function SettingRow({
  value,
  valueColor = '#CFC7E6',
  onPress,
  showChevron = !!onPress,
  ...label
}: SettingRowProps) {
  const content = (
    <>
      <Label {...label} />
      {!!value && (
        <Text numberOfLines={1} style={[styles.value, { color: valueColor }]}>
          {value}
        </Text>
      )}
      {showChevron && <MaterialCommunityIcons aria-hidden name="chevron-right" size={20} color={DARK.dim} />}
    </>
  );
  if (!onPress) return <View style={[darkStyles.row, styles.row]}>{content}</View>;
  return (
    <Pressable
      accessibilityRole="button"
      style={({ pressed }) => [darkStyles.row, styles.row, pressed && styles.pressed]}
      onPress={() => onPress()}
    >
      {content}
    </Pressable>
  );
}

type SwitchRowProps = LabelProps & { value: boolean; disabled: boolean; onChange: (value: boolean) => void };

export const SwitchRow = ({ value, disabled, onChange, ...label }: SwitchRowProps) => (
  <View style={[darkStyles.row, styles.row]}>
    <Label {...label} />
    {disabled && <ActivityIndicator size="small" color={DARK.accent} />}
    <AppSwitch
      accessibilityLabel={label.title}
      value={value}
      disabled={disabled}
      trackColor={{ false: '#3A3D63', true: DARK.primary }}
      onValueChange={onChange}
    />
  </View>
);

const styles = StyleSheet.create({
  section: { marginBottom: 20 },
  heading: { marginBottom: 8, marginLeft: 4, color: DARK.muted, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  rows: { padding: 0, overflow: 'hidden' },
  // The line of the first row lies outside the card.
  row: { height: 72, marginTop: -1, paddingHorizontal: 16, borderTopWidth: 1, borderTopColor: DARK.line },
  pressed: { opacity: 0.72 },
  plate: { width: 38, height: 38, borderRadius: 12, backgroundColor: DARK.plate },
  value: { maxWidth: 132, fontSize: 14, lineHeight: 20, textAlign: 'right' },
});
