import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { SearchBar } from '@/ui/controls/search-bar';
import { TabStrip } from '@/ui/controls/tab-row';
import { TEXT } from '@/ui/text-sizes';

import { MALL_COLORS, Mall } from '../kit/tokens';
import type { MallCategory } from '../records';

export const ALL_CATEGORIES = 0;

/** Keeps what is typed to itself until it is submitted. */
export function ProductSearch({ onSearch }: { onSearch: (keyword: string) => void }) {
  const [text, setText] = useState('');
  const submitSearch = () => onSearch(text.trim());
  return (
    <SearchBar
      kit={Mall}
      placeholder="搜索商品"
      fieldLabel="搜索商城商品"
      clearLabel="清除搜索"
      value={text}
      onChangeText={setText}
      onSubmit={submitSearch}
      onClear={() => {
        setText('');
        onSearch('');
      }}
    />
  );
}

type CategoryChipsProps = { categories: MallCategory[]; selected: number; onSelect: (id: number) => void };

export function CategoryChips({ categories, selected, onSelect }: CategoryChipsProps) {
  const tabs = [
    { key: ALL_CATEGORIES, label: '全部' },
    ...categories.map(({ id, title }) => ({ key: id, label: title })),
  ];
  return <TabStrip tabs={tabs} selected={selected} look={chips} onSelect={onSelect} />;
}

const chips = StyleSheet.create({
  row: { gap: 8 },
  tab: {
    height: 34,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 17,
    backgroundColor: MALL_COLORS.surface,
  },
  selectedTab: { backgroundColor: MALL_COLORS.primary },
  pressedTab: { opacity: 0.82 },
  label: { ...TEXT.small, color: MALL_COLORS.muted, fontWeight: '600' },
  selectedLabel: { color: MALL_COLORS.surface },
});
