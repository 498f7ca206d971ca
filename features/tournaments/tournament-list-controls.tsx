import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';

import { AppTextInput } from '@/ui/controls/text-input';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

export type TournamentFilter = { keyword: string; status: '' | 'signup' | 'running' | 'ended' };

const tabs: { label: string; status: TournamentFilter['status'] }[] = [
  { label: '全部赛事', status: '' },
  { label: '报名中', status: 'signup' },
  { label: '进行中', status: 'running' },
  { label: '已结束', status: 'ended' },
];

type TournamentListControlsProps = {
  filter: TournamentFilter;
  onChange: (filter: TournamentFilter) => void;
  /** The same search once more. */
  onRepeat: () => void;
};

/** Search and status; what is typed becomes part of the filter only when it is submitted. */
export function TournamentListControls({ filter, onChange, onRepeat }: TournamentListControlsProps) {
  const [input, setInput] = useState('');

  function search() {
    // It would cover what is found.
    Keyboard.dismiss();
    const keyword = input.trim();
    if (keyword === filter.keyword) onRepeat();
    else onChange({ ...filter, keyword });
  }

  function clear() {
    setInput('');
    if (filter.keyword) onChange({ ...filter, keyword: '' });
  }

  return (
    <>
      <View style={styles.search}>
        <View style={styles.field}>
          <Ionicons name="search" size={17} color={TournamentColors.textSoft} />
          <AppTextInput
            accessibilityLabel="搜索赛事名称"
            placeholder="搜索赛事名称"
            placeholderTextColor={TournamentColors.textSoft}
            returnKeyType="search"
            value={input}
            style={styles.input}
            onChangeText={setInput}
            onSubmitEditing={search}
          />
          {input !== '' && (
            <Pressable accessibilityRole="button" accessibilityLabel="清除赛事搜索" hitSlop={12} onPress={clear}>
              <Ionicons name="close-circle" size={18} color={TournamentColors.textSoft} />
            </Pressable>
          )}
        </View>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="搜索赛事"
          style={({ pressed }) => [styles.submit, pressed && styles.pressed]}
          onPress={search}
        >
          <Text style={styles.submitLabel}>搜索</Text>
        </Pressable>
      </View>

      <View accessibilityRole="tablist" style={styles.tabs}>
        {tabs.map(({ label, status }) => {
          const isSelected = status === filter.status;
          return (
            <Pressable
              key={status}
              accessibilityRole="tab"
              aria-selected={isSelected}
              style={[styles.tab, isSelected && styles.tabSelected]}
              onPress={() => !isSelected && onChange({ ...filter, status })}
            >
              <Text style={[styles.tabLabel, isSelected && styles.tabLabelSelected]}>{label}</Text>
            </Pressable>
          );
        })}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  search: { flexDirection: 'row', gap: 10 },
  field: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 42,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: TournamentColors.line,
    borderRadius: 21,
    backgroundColor: TournamentColors.surface,
  },
  input: { flex: 1, minWidth: 0, height: '100%', padding: 0, color: TournamentColors.text, fontSize: 14 },
  submit: {
    width: 60,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 21,
    backgroundColor: TournamentColors.accent,
  },
  pressed: { opacity: 0.8 },
  submitLabel: { color: '#FFFFFF', fontSize: 14, lineHeight: 20, fontWeight: '700' },
  tabs: { flexDirection: 'row', gap: 6, marginVertical: 10 },
  tab: { flex: 1, alignItems: 'center', paddingVertical: 7, borderRadius: 16 },
  tabSelected: { backgroundColor: TournamentColors.accentSoft },
  tabLabel: { color: TournamentColors.textMuted, fontSize: 13, lineHeight: 19 },
  tabLabelSelected: { color: TournamentColors.accentStrong, fontWeight: '800' },
});
