import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';

import { COMPANION_COLORS, DARK_CARD } from '../colors';

export const COMPANION_SORT_OPTIONS = ['综合排序', '下单排行', '在线排序', '价格排序', '距离排序'];
export const COMPANION_SEX_OPTIONS = ['不限性别', '男神', '女神'];
export const ALL_FEATURES = '全部特色';

/** The chosen labels, under the names by which the service takes them. */
export const FIRST_CHOICE = {
  paixutitle: COMPANION_SORT_OPTIONS[0]!,
  sextitle: COMPANION_SEX_OPTIONS[0]!,
  tesetitle: ALL_FEATURES,
};

type Choice = typeof FIRST_CHOICE;
const KINDS = ['paixutitle', 'sextitle', 'tesetitle'] as const;

type FiltersProps = { choice: Choice; features: string[]; onChange: (choice: Choice) => void };

export function Filters({ choice, features, onChange }: FiltersProps) {
  const [open, setOpen] = useState<keyof Choice | null>(null);
  const options = {
    paixutitle: COMPANION_SORT_OPTIONS,
    sextitle: COMPANION_SEX_OPTIONS,
    tesetitle: [ALL_FEATURES, ...features],
  };

  function select(kind: keyof Choice, label: string) {
    setOpen(null);
    if (label !== choice[kind]) onChange({ ...choice, [kind]: label });
  }

  return (
    <>
      <View style={styles.row}>
        {KINDS.map((kind) => (
          <FilterButton
            key={kind}
            label={choice[kind]}
            active={open === kind}
            onPress={() => setOpen(open === kind ? null : kind)}
          />
        ))}
      </View>
      {open && <OptionPanel options={options[open]} value={choice[open]} onSelect={(label) => select(open, label)} />}
    </>
  );
}

function FilterButton({ label, active, onPress }: { label: string; active: boolean; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-expanded={active}
      style={({ pressed }) => [styles.button, active && styles.chosen, pressed && styles.pressed]}
      onPress={onPress}
    >
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      <Ionicons name={active ? 'chevron-up' : 'chevron-down'} size={14} color={COMPANION_COLORS.secondary} />
    </Pressable>
  );
}

type OptionPanelProps = { options: string[]; value: string; onSelect: (label: string) => void };

function OptionPanel({ options, value, onSelect }: OptionPanelProps) {
  return (
    <View accessibilityRole="radiogroup" style={styles.panel}>
      {options.map((label, index) => (
        <Pressable
          key={index}
          accessibilityRole="radio"
          aria-checked={label === value}
          style={({ pressed }) => [styles.chip, label === value && styles.chosen, pressed && styles.pressed]}
          onPress={() => onSelect(label)}
        >
          <Text style={styles.label}>{label}</Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  button: {
    ...DARK_CARD,
    flex: 1,
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 6,
    borderRadius: 20,
  },
  panel: { ...DARK_CARD, flexDirection: 'row', flexWrap: 'wrap', gap: 10, padding: 12 },
  chip: { ...DARK_CARD, maxWidth: '100%', paddingVertical: 8, paddingHorizontal: 14 },
  chosen: { borderColor: COMPANION_COLORS.accent, backgroundColor: COMPANION_COLORS.accentWash },
  pressed: { opacity: 0.8 },
  label: { flexShrink: 1, color: COMPANION_COLORS.text, fontSize: 13, lineHeight: 18, fontWeight: '700' },
});
