import { StyleSheet, View } from 'react-native';

import { TabStrip } from '@/ui/controls/tab-row';
import { Dark } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { GameTabItem } from '../games';
import { GameIcon } from './game-icon';

type GameRailProps = {
  /** Null until they are known. */
  tabs: GameTabItem[] | null;
  onSelect: (tab: GameTabItem) => void;
};

export const GameRail = ({ tabs, onSelect }: GameRailProps) => (
  <View style={styles.rail}>
    {tabs?.length ? (
      <TabStrip
        tabs={tabs.map(({ id, label, image, active }) => ({
          key: id,
          label,
          accessibilityLabel: `${label}陪玩列表`,
          icon: <GameIcon image={image} active={active} />,
        }))}
        selected={tabs.find(({ active }) => active)!.id}
        look={look}
        onSelect={(id) => onSelect(tabs.find((tab) => tab.id === id)!)}
      />
    ) : (
      tabs && <Text style={look.label}>暂无分类</Text>
    )}
  </View>
);

const look = StyleSheet.create({
  row: { gap: 10 },
  tab: { width: 66, alignItems: 'center', gap: 6 },
  pressedTab: { opacity: 0.75 },
  label: { ...TEXT.note, color: Dark.skin.muted, textAlign: 'center' },
  selectedLabel: { color: '#FFFFFF', fontWeight: '800', textShadowColor: Dark.skin.onSoft, textShadowRadius: 8 },
  mark: { width: 20, height: 3, borderRadius: 2 },
  selectedMark: { backgroundColor: Dark.skin.onSoft },
});

const styles = StyleSheet.create({
  // As high without tabs as with them: the cards below stay put when they arrive.
  rail: { minHeight: 94, justifyContent: 'center' },
});
