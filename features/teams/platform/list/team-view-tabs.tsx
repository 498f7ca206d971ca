import { StyleSheet } from 'react-native';

import { TabRow } from '@/ui/controls/tab-row';
import { TournamentColors, TournamentShadow } from '@/ui/tokens';

import type { TeamsView } from '../page/overview';

const TABS = [
  { key: 'list', label: '战队列表' },
  { key: 'mine', label: '我的战队' },
] as const;

export const TeamViewTabs = ({ view, onChange }: { view: TeamsView; onChange: (view: TeamsView) => void }) => (
  <TabRow tabs={TABS} selected={view} look={look} onSelect={onChange} />
);

const look = StyleSheet.create({
  row: { minHeight: 44, padding: 4, borderRadius: 22, backgroundColor: '#EAECF8' },
  tab: { flex: 1, minHeight: 36, alignItems: 'center', justifyContent: 'center', borderRadius: 18 },
  selectedTab: { backgroundColor: TournamentColors.surface, ...TournamentShadow },
  label: { color: TournamentColors.textMuted, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  selectedLabel: { color: TournamentColors.accent },
});
