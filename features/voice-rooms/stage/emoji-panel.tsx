import { ScrollView, StyleSheet, View, useWindowDimensions } from 'react-native';

import type { AppEmojiGroup } from '@/core/api/app-config';
import { clampNumber } from '@/core/clamp';
import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { RoomIcon } from '../room/room-kit';
import { VOICE_ROOM_COLORS as COLORS, resolveAssetUrl } from '../room/rules';

type EmojiPanelProps = {
  groups: AppEmojiGroup[];
  /** Past the last group it means the first. */
  groupIndex: number;
  disabled: boolean;
  onGroupChange: (index: number) => void;
  onPick: (path: string) => void;
};

export function EmojiPanel({ groups, groupIndex, disabled, onGroupChange, onPick }: EmojiPanelProps) {
  const height = clampNumber(Math.round(useWindowDimensions().height / 3), 220, 330);
  const shown = groups[groupIndex] ?? groups[0];
  return (
    <View style={{ height }}>
      <ScrollView horizontal accessibilityRole="tablist" showsHorizontalScrollIndicator={false} style={styles.tabRow}>
        {groups.map((group, index) => (
          <Press
            key={index}
            accessibilityRole="tab"
            accessibilityLabel={group.name || `表情包${index + 1}`}
            aria-selected={group === shown}
            style={[styles.tab, group === shown && styles.selected]}
            onPress={() => onGroupChange(index)}
          >
            <Emoji path={group.emolist_pic[0]} size={26} />
          </Press>
        ))}
      </ScrollView>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.grid}>
        {shown?.emolist_pic.map((path, index) => (
          <Press
            key={index}
            accessibilityLabel="发送表情"
            disabled={disabled}
            style={styles.cell}
            onPress={() => onPick(path)}
          >
            <Emoji path={path} size={48} />
          </Press>
        ))}
        {!shown?.emolist_pic.length && <Text style={styles.empty}>暂无表情包</Text>}
      </ScrollView>
    </View>
  );
}

const Emoji = ({ path, size }: { path?: string; size: number }) => (
  <Picture
    source={resolveAssetUrl(path)}
    contentFit="contain"
    standIn={<RoomIcon name="emoticon-happy-outline" size={22} color={COLORS.muted} />}
    style={{ width: size, height: size }}
  />
);

const styles = StyleSheet.create({
  tabRow: { flexGrow: 0, flexShrink: 0, marginHorizontal: 12 },
  tab: { width: 46, height: 38, alignItems: 'center', justifyContent: 'center', marginRight: 6, borderRadius: 10 },
  selected: { backgroundColor: COLORS.line },
  grid: { flexDirection: 'row', flexWrap: 'wrap', padding: 6 },
  cell: { width: '20%', height: 64, alignItems: 'center', justifyContent: 'center' },
  empty: { flex: 1, paddingTop: 60, color: COLORS.muted, fontSize: 13, textAlign: 'center' },
});
