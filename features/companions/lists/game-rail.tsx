import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import { Text } from '@/ui/text';

import { COMPANION_COLORS } from '../colors';
import type { GameTabItem } from '../games';
import { GameIcon } from './game-icon';

export function GameRail({ tabs, onSelect }: { tabs: GameTabItem[]; onSelect: (tab: GameTabItem) => void }) {
  const keys = keysOf(tabs, ({ id }) => id);
  return (
    <View style={styles.rail}>
      {tabs.length > 0 ? (
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.tabs}>
          {tabs.map((tab, index) => (
            <GameTab key={keys[index]} tab={tab} onPress={() => onSelect(tab)} />
          ))}
        </ScrollView>
      ) : (
        <Text style={styles.label}>暂无分类</Text>
      )}
    </View>
  );
}

const GameTab = ({ tab, onPress }: { tab: GameTabItem; onPress: () => void }) => (
  <Pressable
    accessibilityRole="tab"
    accessibilityLabel={`${tab.label}陪玩列表`}
    aria-selected={tab.active}
    style={({ pressed }) => [styles.tab, pressed && styles.pressed]}
    onPress={onPress}
  >
    <GameIcon image={tab.image} active={tab.active} />
    <Text numberOfLines={1} style={[styles.label, tab.active && styles.activeLabel]}>
      {tab.label}
    </Text>
    {tab.active && <View style={styles.bar} />}
  </Pressable>
);

const styles = StyleSheet.create({
  // As high without tabs as with them: the cards below stay put when they arrive.
  rail: { minHeight: 90, justifyContent: 'center' },
  tabs: { gap: 10 },
  tab: { width: 66, alignItems: 'center', gap: 6 },
  pressed: { opacity: 0.8 },
  label: { color: COMPANION_COLORS.secondary, fontSize: 12, lineHeight: 17, textAlign: 'center' },
  activeLabel: { color: '#FFFFFF', fontWeight: '800', textShadowColor: COMPANION_COLORS.accent, textShadowRadius: 8 },
  bar: { width: 20, height: 3, borderRadius: 2, backgroundColor: COMPANION_COLORS.accent },
});
