/*
 * Names the tabs of a project and draws them as a strip. `keys` is the single source: its order is
 * the order of the tabs, its members make up the ProjectTab type, and readProjectTab checks text
 * against them.
 */
import { StyleSheet } from 'react-native';

import { TabStrip } from '@/ui/controls/tab-row';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

const keys = ['info', 'rules', 'awards', 'teams', 'schedule'] as const;

export type ProjectTab = (typeof keys)[number];

/**
 * Text that is no tab's key falls back to the first tab: 'foo' gives 'info'.
 */
export const readProjectTab = (text: string): ProjectTab => keys.find((key) => key === text) ?? 'info';

const labelOf = (tab: ProjectTab, personal: boolean) =>
  ({
    info: '比赛信息',
    rules: '规则与要求',
    awards: '赛事奖励',
    teams: personal ? '参赛选手' : '参赛队伍',
    schedule: '赛程及对战',
  })[tab];

type ProjectTabsProps = { active: ProjectTab; personal: boolean; onChange: (tab: ProjectTab) => void };

export function ProjectTabs({ active, personal, onChange }: ProjectTabsProps) {
  const tabs = keys.map((key) => ({ key, label: labelOf(key, personal) }));
  return <TabStrip tabs={tabs} selected={active} look={tabLook} style={styles.strip} onSelect={onChange} />;
}

const styles = StyleSheet.create({
  /** Up to the edge of the window: a tab that is cut off tells of those behind it. */
  strip: { marginRight: -16 },
});

/**
 * The row's right padding gives back the 16 that the strip's negative margin takes, which leaves
 * that space after the last tab.
 */
const tabLook = StyleSheet.create({
  row: { paddingRight: 16 },
  tab: {
    minWidth: 88,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderBottomWidth: 3,
    borderBottomColor: 'transparent',
  },
  selectedTab: { borderBottomColor: TournamentColors.accent },
  label: { ...TEXT.body, color: TournamentColors.textMuted },
  selectedLabel: { color: TournamentColors.accentStrong, fontWeight: '800' },
});
