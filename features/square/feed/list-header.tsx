/*
 * Draws the top of the feed: the search button, the top tabs and, on the posts tab alone, the hot
 * topics and the sub tabs. It holds no state: the selected values come in as props, a press
 * reports the new value through a callback, and the owner renders the header again with it. The
 * topic chips are the exception, as they open their topic themselves.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { TabRow } from '@/ui/controls/tab-row';
import { FittedText } from '@/ui/fitted-text';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { openTopic } from '../open';
import { SquareColors, squareStyles } from '../pieces/look';
import type { SquareTag } from '../records';
import { POSTS_TAB, SQUARE_SUB_TABS, SQUARE_TOP_TABS } from './tabs';

/**
 * TabRow takes key and label, so the tab tables are reshaped once, at load. The key is the same
 * number that the screen keeps as its state: 动态 has key 1, and 1 passed as selected marks it.
 */
const topTabs = SQUARE_TOP_TABS.map(({ title, currenttop }) => ({ key: currenttop, label: title }));
const subTabs = SQUARE_SUB_TABS.map(({ title, currenttiezi }) => ({ key: currenttiezi, label: title }));

type SquareListHeaderProps = {
  currenttop: number;
  currenttiezi: number;
  tags: SquareTag[];
  onTopTabPress: (currenttop: number) => void;
  onDynamicTabPress: (currenttiezi: number) => void;
  onSearchPress: () => void;
};

export function SquareListHeader(props: SquareListHeaderProps) {
  const { currenttop, currenttiezi, tags, onTopTabPress, onDynamicTabPress, onSearchPress } = props;
  // On the followed tab, where currenttop is 0, everything below the first row is left out.
  // Without tags the heading and the sub tabs remain, and just the chip row goes, so that an empty
  // row doesn't add a second gap. Chips are keyed by position, which stays unique even if two tags
  // share an id.
  return (
    <View style={styles.header}>
      <View style={styles.top}>
        <Press accessibilityLabel="搜一搜" style={styles.search} onPress={onSearchPress}>
          <MaterialCommunityIcons name="magnify" size={20} color={SquareColors.muted} />
          <FittedText style={styles.searchText}>搜一搜</FittedText>
        </Press>
        <TabRow tabs={topTabs} selected={currenttop} look={topTab} onSelect={onTopTabPress} />
      </View>
      {currenttop === POSTS_TAB && (
        <>
          <View style={styles.heading}>
            <Text accessibilityRole="header" style={squareStyles.heading}>
              热门话题
            </Text>
            <Text style={squareStyles.small}>大家都在聊这些！</Text>
          </View>
          {tags.length > 0 && (
            <View style={styles.chips}>
              {tags.map((tag, index) => (
                <SquareTagChip key={index} item={tag} />
              ))}
            </View>
          )}
          <TabRow tabs={subTabs} selected={currenttiezi} look={subTab} onSelect={onDynamicTabPress} />
        </>
      )}
    </View>
  );
}

const BLUE_CHIP = { backgroundColor: '#EEF3FF', borderColor: '#CBD8FA' };
/**
 * A Map gives undefined for a colour it doesn't list: 'red' finds its pink pair, while 'blue' or
 * an unknown word falls back to BLUE_CHIP in SquareTagChip.
 */
const OTHER_CHIPS = new Map([
  ['red', { backgroundColor: '#FFF0F0', borderColor: '#F4CDCF' }],
  ['green', { backgroundColor: '#EAF8F1', borderColor: '#C3E8D4' }],
  ['orange', { backgroundColor: '#FFF5E9', borderColor: '#F0DDC2' }],
]);

function SquareTagChip({ item }: { item: SquareTag }) {
  return (
    <Press
      accessibilityLabel={`查看话题${item.title}`}
      style={[styles.chip, OTHER_CHIPS.get(item.color) ?? BLUE_CHIP]}
      onPress={() => openTopic(item.id)}
    >
      <Text numberOfLines={1} style={styles.chipText}>
        #{item.title}
      </Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  header: { gap: 12, paddingVertical: 12 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingRight: 4 },
  search: {
    flex: 1,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: SquareColors.line,
    borderRadius: 20,
    backgroundColor: SquareColors.surface,
  },
  searchText: { ...TEXT.body, flexShrink: 1, color: SquareColors.muted },
  heading: { flexDirection: 'row', alignItems: 'baseline', gap: 8, paddingHorizontal: 2 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: { maxWidth: '48%', paddingVertical: 6, paddingHorizontal: 11, borderWidth: 1, borderRadius: 16 },
  chipText: { ...TEXT.small, color: SquareColors.text },
});

/**
 * Unselected tabs carry a transparent border of the same width, so selecting one colours the line
 * without shifting the label.
 */
const topTab = StyleSheet.create({
  row: { gap: 14 },
  tab: { height: 40, justifyContent: 'center', paddingHorizontal: 4, borderBottomWidth: 2, borderColor: 'transparent' },
  selectedTab: { borderColor: SquareColors.accent },
  label: { ...TEXT.heading, color: SquareColors.muted, fontWeight: '700' },
  selectedLabel: { color: SquareColors.accent },
});

/**
 * The keys match those of topTab, since TabRow takes either sheet as its look. With flex 1 the
 * tabs share the row's width equally.
 */
const subTab = StyleSheet.create({
  row: { gap: 8, marginTop: 2 },
  tab: {
    flex: 1,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: '#ECEEF6',
  },
  selectedTab: { backgroundColor: SquareColors.accent },
  label: { ...TEXT.small, color: '#5B5E7E', fontWeight: '700' },
  selectedLabel: { color: '#FFFFFF' },
});
