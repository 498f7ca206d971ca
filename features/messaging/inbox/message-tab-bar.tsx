import { StyleSheet, View } from 'react-native';

import { TabRow } from '@/ui/controls/tab-row';
import { Home } from '@/ui/kits';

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
  return <TabRow tabs={tabs} selected={active} look={LOOK} onSelect={onSelect} />;
}

const styles = StyleSheet.create({
  row: { marginBottom: 14 },
  dot: {
    position: 'absolute',
    top: 7,
    left: '50%',
    width: 9,
    height: 9,
    marginLeft: 15,
    borderWidth: 1,
    borderColor: '#FFFFFF',
    borderRadius: 5,
    backgroundColor: UNREAD_COLOR,
  },
});

const LOOK = { ...Home.tabs.pill, row: [Home.tabs.pill.row, styles.row] };
