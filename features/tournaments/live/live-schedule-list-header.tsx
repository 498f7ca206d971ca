import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { AppBackButton } from '@/ui/back-button';
import { Text } from '@/ui/text';
import { AppTextInput } from '@/ui/text-input';

type LiveScheduleListHeaderProps = {
  /** Tells of the search while the matches of the last one are still on show. */
  isSearching: boolean;
  /** Told what to look for when it is submitted, and "" when the field is cleared. */
  onSearch: (keyword: string) => void;
  onBackPress: () => void;
};

export function LiveScheduleListHeader({ isSearching, onSearch, onBackPress }: LiveScheduleListHeaderProps) {
  const [input, setInput] = useState('');
  const submit = () => onSearch(input.trim());

  function clear() {
    setInput('');
    onSearch('');
  }

  return (
    <>
      <View style={styles.bar}>
        <AppBackButton onPress={onBackPress} />
        <Text accessibilityRole="header" style={styles.title}>
          火热进行中
        </Text>
        <View style={styles.balance} />
      </View>
      <View style={styles.search}>
        {isSearching ? (
          <ActivityIndicator size={20} color="#A875FF" />
        ) : (
          <MaterialCommunityIcons name="magnify" size={20} color="#9D98C4" />
        )}
        <AppTextInput
          accessibilityLabel="搜索队伍、选手"
          placeholder="搜索队伍、选手"
          placeholderTextColor="#9D98C4"
          returnKeyType="search"
          value={input}
          style={styles.input}
          onChangeText={setInput}
          onSubmitEditing={submit}
        />
        {input !== '' && (
          <Pressable accessibilityRole="button" accessibilityLabel="清空搜索" hitSlop={8} onPress={clear}>
            <MaterialCommunityIcons name="close-circle" size={20} color="#9D98C4" />
          </Pressable>
        )}
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="搜索对战"
          hitSlop={4}
          style={({ pressed }) => [styles.submit, pressed && styles.pressed]}
          onPress={submit}
        >
          <Text style={styles.submitLabel}>搜索</Text>
        </Pressable>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', height: 48 },
  title: { flex: 1, color: '#FFFFFF', fontSize: 18, lineHeight: 24, fontWeight: '800', textAlign: 'center' },
  balance: { width: 44 },
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 46,
    marginVertical: 14,
    paddingRight: 4,
    paddingLeft: 14,
    borderWidth: 1,
    borderColor: 'rgba(142, 69, 255, 0.5)',
    borderRadius: 23,
    backgroundColor: 'rgba(16, 22, 48, 0.72)',
  },
  input: { flex: 1, minWidth: 0, height: '100%', padding: 0, color: '#FFFFFF', fontSize: 14 },
  submit: {
    height: 36,
    justifyContent: 'center',
    marginLeft: 4,
    paddingHorizontal: 18,
    borderRadius: 18,
    backgroundColor: '#7C3AED',
  },
  pressed: { opacity: 0.8 },
  submitLabel: { color: '#FFFFFF', fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
