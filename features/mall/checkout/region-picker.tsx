import Ionicons from '@expo/vector-icons/Ionicons';
import { ScrollView, StyleSheet, View } from 'react-native';

import { usePart, useStore } from '@/core/store';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MALL_COLORS, look } from '../kit/tokens';
import { type AddressBook, addressesOf } from './address-book';
import { regionOptions } from './address-form';

/** Each level can be reached once the one above it is chosen. */
const LEVELS = [
  { level: 'province', word: '省份', above: null },
  { level: 'city', word: '城市', above: 'province_code' },
  { level: 'district', word: '区县', above: 'city_code' },
] as const;

/** One level at a time, below a row of what has been chosen so far. */
export function RegionPicker({ book }: { book: AddressBook }) {
  const { form, level: shown } = useStore(book);
  const { provinces } = usePart(book.page, addressesOf);
  const options = regionOptions(provinces, form, shown);
  return (
    <>
      <View style={styles.levels}>
        {LEVELS.map(({ level, word, above }) => {
          const disabled = !!above && !form[above];
          return (
            <Press
              key={level}
              accessibilityLabel={`重新选择${word}`}
              disabled={disabled}
              style={[styles.level, level === shown && styles.shownLevel]}
              onPress={() => book.showLevel(level)}
            >
              <Text numberOfLines={1} style={[styles.name, level === shown && styles.marked]}>
                {form[`${level}_name`] || word}
              </Text>
            </Press>
          );
        })}
      </View>
      {/* The key starts each level at its top. */}
      <ScrollView key={shown} showsVerticalScrollIndicator={false} style={styles.options}>
        {options.map((entry) => (
          <Press
            key={entry.code}
            accessibilityLabel={`选择${entry.name}`}
            style={styles.option}
            onPress={() => book.selectRegion(shown, entry)}
          >
            <Text style={[styles.name, entry.code === form[`${shown}_code`] && styles.marked]}>{entry.name}</Text>
            <Ionicons name="chevron-forward" size={16} color={MALL_COLORS.muted} />
          </Press>
        ))}
        {options.length === 0 && (
          <Text style={[look.label, styles.hint]}>当前官方目录暂未提供该地区下级行政区，请返回上一级重选</Text>
        )}
      </ScrollView>
    </>
  );
}

const styles = StyleSheet.create({
  levels: { flexDirection: 'row', gap: 8 },
  level: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 12,
    backgroundColor: MALL_COLORS.background,
  },
  shownLevel: { backgroundColor: MALL_COLORS.primarySoft },
  options: { height: 420 },
  option: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingHorizontal: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: MALL_COLORS.line,
  },
  name: { ...TEXT.label, flexShrink: 1, color: MALL_COLORS.ink },
  marked: { color: MALL_COLORS.primary, fontWeight: '700' },
  hint: { padding: 40, textAlign: 'center' },
});
