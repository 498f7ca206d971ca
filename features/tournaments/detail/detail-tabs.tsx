import { StyleSheet } from 'react-native';

import { TabRow } from '@/ui/controls/tab-row';
import { TournamentColors, TournamentShadow } from '@/ui/tokens';

const tabs = [
  { key: 'intro', label: '赛事介绍' },
  { key: 'projects', label: '比赛项目' },
  { key: 'schedule', label: '赛事赛程' },
  { key: 'about', label: '关于赛事' },
] as const;

export type DetailTab = (typeof tabs)[number]['key'];

export const readDetailTab = (value: string): DetailTab => tabs.find(({ key }) => key === value)?.key ?? 'intro';

export const DetailTabs = ({ tab, onChange }: { tab: DetailTab; onChange: (tab: DetailTab) => void }) => (
  <TabRow tabs={tabs} selected={tab} look={tabLook} onSelect={onChange} />
);

const tabLook = StyleSheet.create({
  row: { borderRadius: 14, backgroundColor: TournamentColors.surface, ...TournamentShadow },
  tab: { flex: 1, alignItems: 'center', gap: 4, paddingTop: 12, paddingBottom: 8 },
  label: { color: TournamentColors.textMuted, fontSize: 14, lineHeight: 20 },
  selectedLabel: { color: TournamentColors.accentStrong, fontWeight: '800' },
  mark: { width: 20, height: 3, borderRadius: 2 },
  selectedMark: { backgroundColor: TournamentColors.accentStrong },
});
