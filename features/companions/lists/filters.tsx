import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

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

type FilterButtonProps = { label: string; active: boolean; onPress: () => void };

const FilterButton = ({ label, active, onPress }: FilterButtonProps) => (
  <Press
    accessibilityLabel={label}
    aria-expanded={active}
    style={[styles.chip, styles.button, active && styles.chosen]}
    onPress={onPress}
  >
    <Text numberOfLines={1} style={styles.label}>
      {label}
    </Text>
    <Ionicons name={active ? 'chevron-up' : 'chevron-down'} size={14} color={Dark.skin.muted} />
  </Press>
);

type OptionPanelProps = { options: string[]; value: string; onSelect: (label: string) => void };

const OptionPanel = ({ options, value, onSelect }: OptionPanelProps) => (
  <Dark.Card>
    <View accessibilityRole="radiogroup" style={styles.options}>
      {options.map((label, index) => (
        <Press
          key={index}
          accessibilityRole="radio"
          aria-checked={label === value}
          style={[styles.chip, label === value && styles.chosen]}
          onPress={() => onSelect(label)}
        >
          <Text style={styles.label}>{label}</Text>
        </Press>
      ))}
    </View>
  </Dark.Card>
);

const { text, card, line, soft, onSoft } = Dark.skin;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  chip: {
    maxWidth: '100%',
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: line,
    borderRadius: 20,
    backgroundColor: card,
  },
  button: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 6 },
  chosen: { borderColor: onSoft, backgroundColor: soft },
  label: { ...TEXT.small, flexShrink: 1, color: text, fontWeight: '700' },
});
