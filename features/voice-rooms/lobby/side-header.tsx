/*
 * Draws what scrolls above the cards: the banner, the category rail given by the caller, and a
 * heading with a way to the full list. It has no state of its own; the selection shown in the rail
 * belongs to whoever built it.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { pushProtectedRoute } from '@/shell/access/login-prompt';
import { ENTERTAINMENT_COLORS, ENTERTAINMENT_LAYOUT } from '@/shell/tabs/voice-tab';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { SIDES, type SideTab } from './sides';

/** What stands above the cards of a side. */
export function SideHeader({ tab, rail }: { tab: SideTab; rail: ReactNode }) {
  const router = useRouter();
  // Picture, title and subtitle come from the tab itself, while the spoken labels and the route
  // come from `SIDES`. Both are chosen by the same key and so change together.
  const { banner, moreLabel, moreRoute } = SIDES[tab.key];
  return (
    <View style={styles.header}>
      <Image accessible accessibilityLabel={banner} source={tab.banner} contentFit="cover" style={styles.banner} />
      {rail}
      <View style={styles.heading}>
        <View style={styles.mark} />
        <Text accessibilityRole="header" style={styles.section}>
          {tab.section}
        </Text>
        <Text numberOfLines={1} style={styles.caption}>
          {tab.subtitle}
        </Text>
        <Press
          accessibilityLabel={moreLabel}
          style={styles.more}
          onPress={() => void pushProtectedRoute(router, moreRoute)}
        >
          <Text style={styles.moreText}>查看更多</Text>
          <MaterialCommunityIcons name="chevron-right" size={16} color={ENTERTAINMENT_COLORS.secondary} />
        </Press>
      </View>
    </View>
  );
}

/**
 * `caption` takes the width that is left, which pushes the link to the right edge and cuts a long
 * subtitle instead of the link. In `more` the margin of -12 takes back the padding of 12: the icon
 * of 16 gets a touch area at least 40 high while the row keeps its height. Change the two numbers
 * together.
 */
const styles = StyleSheet.create({
  header: { gap: 10, paddingBottom: 8 },
  banner: { width: '100%', aspectRatio: ENTERTAINMENT_LAYOUT.bannerAspectRatio, borderRadius: 12 },
  heading: { minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 6 },
  mark: { width: 4, height: 16, borderRadius: 2, backgroundColor: ENTERTAINMENT_COLORS.primary },
  section: { ...TEXT.title, color: ENTERTAINMENT_COLORS.text, fontWeight: '900' },
  caption: { ...TEXT.tiny, flex: 1, color: ENTERTAINMENT_COLORS.secondary },
  // As high as a finger, without moving the text. Beyond the list's edge it would let the focus push that aside.
  more: { flexDirection: 'row', alignItems: 'center', margin: -12, marginRight: 0, padding: 12, paddingRight: 0 },
  moreText: { ...TEXT.note, color: ENTERTAINMENT_COLORS.secondary },
});
