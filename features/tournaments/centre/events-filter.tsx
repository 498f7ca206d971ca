/*
 * Draws the search box and the status tabs above the tournament list and turns what the user does
 * into a new filter. The filter itself belongs to the parent; only the text being typed is kept
 * here, and it counts for nothing until it is submitted. The parent hears of a changed filter
 * through `onChange`, and of an unchanged search through `onRepeat`.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { SearchBar } from '@/ui/controls/search-bar';
import { TabRow } from '@/ui/controls/tab-row';
import { TEXT } from '@/ui/text-sizes';

import type { TournamentFilter } from '../tournament-list-controls';

type Status = TournamentFilter['status'];

/**
 * Tabs appear in this order. The empty status stands for no restriction, and `as const` keeps the
 * values narrow enough to serve as `Status`.
 */
const statuses = [
  { label: '全部赛事', status: '', icon: 'trophy-outline' },
  { label: '报名中', status: 'signup', icon: 'file-document-edit-outline' },
  { label: '进行中', status: 'running', icon: 'sword-cross' },
  { label: '已结束', status: 'ended', icon: 'shield-star-outline' },
] as const;

type EventsFilterProps = {
  filter: TournamentFilter;
  onChange: (filter: TournamentFilter) => void;
  /** The same search once more. */
  onRepeat: () => void;
};

/** A search stays within its tab; another tab, or the same one again, ends the search. */
export function EventsFilter({ filter, onChange, onRepeat }: EventsFilterProps) {
  const [input, setInput] = useState('');

  function search() {
    const keyword = input.trim();
    // Compared after trimming, so " cup " typed over a search for "cup" repeats it, and spaces
    // alone count as no keyword.
    if (keyword === filter.keyword) onRepeat();
    else onChange({ ...filter, keyword });
  }

  function selectStatus(status: Status) {
    setInput('');
    // The box is emptied in any case, but pressing the current tab with no search running reports
    // nothing, so the list isn't loaded again for it.
    if (status !== filter.status || filter.keyword) onChange({ status, keyword: '' });
  }

  return (
    <View style={styles.filter}>
      <SearchBar
        placeholder="搜索赛事"
        value={input}
        submitLabel="搜索赛事"
        onChangeText={setInput}
        onSubmit={search}
      />
      <StatusTabs activeStatus={filter.status} onStatusPress={selectStatus} />
    </View>
  );
}

type StatusTabsProps = { activeStatus: Status; onStatusPress: (status: Status) => void };

function StatusTabs({ activeStatus, onStatusPress }: StatusTabsProps) {
  // The divider is drawn at the left edge of each tab but the first, which gives three lines
  // between four tabs and none at the outside.
  const tabs = statuses.map(({ label, status, icon }, index) => ({
    key: status,
    label,
    icon: (
      <>
        {index > 0 && <View style={styles.divider} />}
        <MaterialCommunityIcons name={icon} size={22} color={status === activeStatus ? '#A75AFF' : '#A8A7C5'} />
      </>
    ),
  }));
  return <TabRow<Status> tabs={tabs} selected={activeStatus} look={tabLook} onSelect={onStatusPress} />;
}

const styles = StyleSheet.create({
  filter: { gap: 16 },
  divider: { position: 'absolute', top: 16, bottom: 16, left: 0, width: 1, backgroundColor: 'rgba(126, 98, 196, 0.3)' },
});

const tabLook = StyleSheet.create({
  row: {
    borderWidth: 1,
    borderColor: 'rgba(126, 98, 196, 0.32)',
    borderRadius: 16,
    backgroundColor: 'rgba(14, 19, 44, 0.92)',
  },
  tab: { flex: 1, alignItems: 'center', gap: 4, paddingTop: 11, paddingBottom: 13 },
  pressedTab: { opacity: 0.75 },
  label: { ...TEXT.note, color: '#A8A7C5', fontWeight: '700' },
  selectedLabel: { color: '#FFFFFF' },
  selectedMark: { position: 'absolute', bottom: 5, width: 20, height: 3, borderRadius: 2, backgroundColor: '#A75AFF' },
});
