import { StyleSheet, View } from 'react-native';

import { TabRow } from '@/ui/controls/tab-row';
import { HOME_COLORS, TournamentColors, TournamentShadow } from '@/ui/tokens';

import { UNREAD_COLOR } from './badge';
import type { InboxTab } from './inbox';

export const TAB_LABELS: Record<InboxTab, string> = {
  private: '私聊',
  activity: '互动',
  group: '群组',
  channel: '频道',
};

type MessageTabBarProps = { active: InboxTab; totals: Record<InboxTab, number>; onSelect: (tab: InboxTab) => void };

export function MessageTabBar({ active, totals, onSelect }: MessageTabBarProps) {
  const tabs = (Object.keys(TAB_LABELS) as InboxTab[]).map((key) => ({
    key,
    label: TAB_LABELS[key],
    icon: totals[key] > 0 && (
      <View accessibilityRole="image" accessibilityLabel={`${totals[key]}条未读`} style={styles.dot} />
    ),
  }));
  return <TabRow tabs={tabs} selected={active} look={styles} onSelect={onSelect} />;
}

const styles = StyleSheet.create({
  row: { marginBottom: 14, padding: 4, borderRadius: 23, backgroundColor: '#ECEEF7' },
  tab: { flex: 1, height: 38, alignItems: 'center', justifyContent: 'center', borderRadius: 19 },
  selectedTab: { backgroundColor: TournamentColors.surface, ...TournamentShadow },
  label: { color: HOME_COLORS.secondary, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  selectedLabel: { color: HOME_COLORS.primary, fontWeight: '900' },
  dot: {
    position: 'absolute',
    top: 8,
    left: '50%',
    width: 7,
    height: 7,
    marginLeft: 16,
    borderRadius: 4,
    backgroundColor: UNREAD_COLOR,
  },
});
