import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { SearchBar } from '@/ui/controls/search-bar';
import { AppBackButton } from '@/ui/page/back-button';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

type LiveScheduleListHeaderProps = {
  /** Tells of the search while the matches of the last one are still on show. */
  isSearching: boolean;
  /** Told what to look for when it is submitted, and "" when the field is cleared. */
  onSearch: (keyword: string) => void;
  onBackPress: () => void;
};

export function LiveScheduleListHeader({ isSearching, onSearch, onBackPress }: LiveScheduleListHeaderProps) {
  const [input, setInput] = useState('');

  function clear() {
    setInput('');
    onSearch('');
  }

  return (
    <View style={styles.header}>
      <View style={styles.bar}>
        <AppBackButton onPress={onBackPress} />
        <Text accessibilityRole="header" style={styles.title}>
          火热进行中
        </Text>
        <View style={styles.balance} />
      </View>
      <SearchBar
        placeholder="搜索队伍、选手"
        value={input}
        isSearching={isSearching}
        submitLabel="搜索对战"
        clearLabel="清空搜索"
        onChangeText={setInput}
        onSubmit={() => onSearch(input.trim())}
        onClear={clear}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 14, marginBottom: 14 },
  bar: { flexDirection: 'row', alignItems: 'center', height: 48 },
  title: { ...TEXT.heading, flex: 1, color: '#FFFFFF', fontWeight: '800', textAlign: 'center' },
  balance: { width: 44 },
});
