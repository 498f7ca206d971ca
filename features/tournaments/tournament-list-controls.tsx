import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { SearchBar } from '@/ui/controls/search-bar';
import { type Tab, TabRow } from '@/ui/controls/tab-row';
import { Light } from '@/ui/kits';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

export type TournamentFilter = { keyword: string; status: '' | 'signup' | 'running' | 'ended' };

const tabs: Tab<TournamentFilter['status']>[] = [
  { key: '', label: '全部赛事' },
  { key: 'signup', label: '报名中' },
  { key: 'running', label: '进行中' },
  { key: 'ended', label: '已结束' },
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

  function handleSearch() {
    const keyword = input.trim();
    if (keyword === filter.keyword) onRepeat();
    else onChange({ ...filter, keyword });
  }

  function handleClearSearch() {
    setInput('');
    if (filter.keyword) onChange({ ...filter, keyword: '' });
  }

  return (
    <>
      <SearchBar
        kit={Light}
        placeholder="搜索赛事名称"
        value={input}
        submitLabel="搜索赛事"
        clearLabel="清除赛事搜索"
        onChangeText={setInput}
        onSubmit={handleSearch}
        onClear={handleClearSearch}
      />
      <TabRow
        tabs={tabs}
        selected={filter.status}
        look={tabLook}
        onSelect={(status) => status !== filter.status && onChange({ ...filter, status })}
      />
    </>
  );
}

const tabLook = StyleSheet.create({
  row: { gap: 6, marginVertical: 10 },
  tab: { flex: 1, alignItems: 'center', paddingVertical: 7, borderRadius: 16 },
  selectedTab: { backgroundColor: TournamentColors.accentSoft },
  label: { ...TEXT.small, color: TournamentColors.textMuted },
  selectedLabel: { color: TournamentColors.accentStrong, fontWeight: '800' },
});
