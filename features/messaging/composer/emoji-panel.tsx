/*
 * Shows the pictures of one emoji group as a scrolling grid and reports a press by the picture's
 * address. The group index belongs to the parent: a tab only calls `onEmojiGroupChange`, and the
 * new index comes back as a prop. Tabs appear from two groups on, and a group without pictures
 * shows a short notice.
 */
import { Image } from 'expo-image';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { AppEmojiGroup } from '@/core/api/app-config';
import { TabStrip } from '@/ui/controls/tab-row';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { ChatButton } from '../kit/chat-button';
import { useChatLightStyles } from '../kit/light-theme';

export type ChatEmojiPanelProps = {
  emojiGroups?: AppEmojiGroup[];
  /** Past the last group it means the first. */
  emojiGroupIndex?: number;
  onEmojiGroupChange?: (index: number) => void;
  onEmojiPress?: (url: string) => void;
};

/**
 * The scroll view is keyed by the group index, so changing groups mounts a new one that starts at
 * the top. Tile keys join address and position, so a picture listed twice in a group still has
 * distinct keys.
 */
export function ChatEmojiPanel({ emojiGroups = [], emojiGroupIndex = 0, ...on }: ChatEmojiPanelProps) {
  const styles = useChatLightStyles(sheet);
  // With two groups, index 3 finds nothing and becomes 0, so the selected tab and the grid agree.
  // With no groups it is 0 as well, and the fallback below gives an empty list.
  const shown = emojiGroups[emojiGroupIndex] ? emojiGroupIndex : 0;
  const currentEmojiImages = emojiGroups[shown]?.emolist_pic ?? [];

  return (
    <View style={styles.panel}>
      {emojiGroups.length > 1 && (
        <TabStrip
          tabs={emojiGroups.map(({ name }, key) => ({ key, label: name }))}
          selected={shown}
          look={styles}
          style={styles.strip}
          onSelect={(index) => on.onEmojiGroupChange?.(index)}
        />
      )}
      {currentEmojiImages.length > 0 ? (
        <ScrollView key={emojiGroupIndex} keyboardShouldPersistTaps="handled" contentContainerStyle={styles.grid}>
          {currentEmojiImages.map((url, index) => (
            <ChatButton
              key={`${url}-${index}`}
              accessibilityLabel={`表情${index + 1}`}
              style={styles.tile}
              onPress={() => on.onEmojiPress?.(url)}
            >
              <Image accessibilityLabel="" source={url} contentFit="contain" style={styles.emoji} />
            </ChatButton>
          ))}
        </ScrollView>
      ) : (
        <Text style={styles.empty}>暂无表情包</Text>
      )}
    </View>
  );
}

/**
 * The whole sheet goes to `TabStrip` as its `look`, so the tab and label entries have no use by
 * name here. A tile of 58 less 6 of padding on both sides leaves the 46 of the picture.
 */
const sheet = StyleSheet.create({
  panel: { height: 268, borderTopWidth: 1, borderTopColor: 'rgba(255,255,255,0.1)' },
  strip: { flexShrink: 0 },
  row: { gap: 8, paddingTop: 10, paddingHorizontal: 12 },
  tab: {
    maxWidth: 118,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 16,
    backgroundColor: 'rgba(255,255,255,0.08)',
  },
  selectedTab: { backgroundColor: 'rgba(124, 58, 237, 0.72)' },
  pressedTab: { opacity: 0.82 },
  label: { ...TEXT.small, color: '#C8C0DD', fontWeight: '700' },
  // Not "#FFFFFF", which the light theme darkens.
  selectedLabel: { color: 'white' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, padding: 12 },
  tile: { width: 58, height: 58, padding: 6, borderRadius: 14, backgroundColor: 'rgba(255,255,255,0.12)' },
  emoji: { width: 46, height: 46 },
  empty: { ...TEXT.small, margin: 'auto', color: '#C8C0DD' },
});
