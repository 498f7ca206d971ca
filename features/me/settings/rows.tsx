import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppSwitch } from '@/ui/controls/switch';
import { FittedText } from '@/ui/fitted-text';
import type { MaterialIconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { CHOSEN, darkStyles } from '../kit/dark-look';

export const DANGER = { color: '#FF9AAF', plate: 'rgba(255, 101, 132, 0.25)' };

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text accessibilityRole="header" style={styles.heading}>
      {title}
    </Text>
    <Dark.Card style={styles.rows}>{children}</Dark.Card>
  </View>
);

type LabelProps = { icon: MaterialIconName; title: string; danger?: boolean };

const Label = ({ icon, title, danger }: LabelProps) => (
  <>
    <View aria-hidden style={[darkStyles.centred, styles.plate, danger && { backgroundColor: DANGER.plate }]}>
      <MaterialCommunityIcons name={icon} size={20} color={danger ? DANGER.color : Dark.skin.onSoft} />
    </View>
    <Text numberOfLines={2} style={[darkStyles.title, darkStyles.fill, danger && { color: DANGER.color }]}>
      {title}
    </Text>
  </>
);

const ROW_STATES = StyleSheet.create({ pressed: { opacity: 0.72 }, disabled: {} });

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
      {!!value && <FittedText style={[styles.value, { color: valueColor }]}>{value}</FittedText>}
      {showChevron && <MaterialCommunityIcons aria-hidden name="chevron-right" size={20} color={Dark.skin.muted} />}
    </>
  );
  if (!onPress) return <View style={[darkStyles.row, styles.row]}>{content}</View>;
  return (
    <Press states={ROW_STATES} style={[darkStyles.row, styles.row]} onPress={onPress}>
      {content}
    </Press>
  );
}

type SwitchRowProps = LabelProps & { value: boolean; disabled: boolean; onChange: (value: boolean) => void };

export const SwitchRow = ({ value, disabled, onChange, ...label }: SwitchRowProps) => (
  <View style={[darkStyles.row, styles.row]}>
    <Label {...label} />
    {disabled && <Dark.Wait />}
    <AppSwitch
      accessibilityLabel={label.title}
      value={value}
      disabled={disabled}
      trackColor={{ false: '#3A3D63', true: CHOSEN }}
      onValueChange={onChange}
    />
  </View>
);

const styles = StyleSheet.create({
  section: { marginBottom: 20 },
  heading: { ...TEXT.small, marginBottom: 8, marginLeft: 4, color: Dark.skin.muted, fontWeight: '700' },
  rows: { gap: 0, padding: 0, overflow: 'hidden' },
  // The line of the first row lies outside the card.
  row: { minHeight: 72, marginTop: -1, paddingHorizontal: 16, borderTopWidth: 1, borderTopColor: Dark.skin.line },
  plate: { width: 38, height: 38, borderRadius: 12, backgroundColor: Dark.skin.soft },
  value: { ...TEXT.body, maxWidth: 132, textAlign: 'right' },
});
