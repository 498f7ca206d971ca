import { useEffect, useRef } from 'react';
import {
  type LayoutChangeEvent,
  Pressable,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  useWindowDimensions,
} from 'react-native';

import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

const keys = ['info', 'rules', 'awards', 'teams', 'schedule'] as const;

export type ProjectTab = (typeof keys)[number];

export const readProjectTab = (text: string): ProjectTab => keys.find((key) => key === text) ?? 'info';

const labelOf = (tab: ProjectTab, personal: boolean) =>
  ({
    info: '比赛信息',
    rules: '规则与要求',
    awards: '赛事奖励',
    teams: personal ? '参赛选手' : '参赛队伍',
    schedule: '赛程及对战',
  })[tab];

/** How much of the tab before the active one stays in sight. */
const PEEK = 12;

type ProjectTabsProps = { active: ProjectTab; personal: boolean; onChange: (tab: ProjectTab) => void };

export function ProjectTabs({ active, personal, onChange }: ProjectTabsProps) {
  const { width } = useWindowDimensions();
  const strip = useRef<ScrollViewInstance>(null);
  const lefts = useRef(new Map<ProjectTab, number>());

  const reveal = (tab: ProjectTab, animated: boolean) => {
    const left = lefts.current.get(tab);
    if (left !== undefined) strip.current?.scrollTo({ x: Math.max(0, left - PEEK), animated });
  };

  const place = (tab: ProjectTab) => (event: LayoutChangeEvent) => {
    lefts.current.set(tab, event.nativeEvent.layout.x);
    if (tab === active) reveal(tab, false);
  };

  useEffect(() => reveal(active, true), [active, width]);

  return (
    <ScrollView
      ref={strip}
      horizontal
      accessibilityRole="tablist"
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.tabs}
    >
      {keys.map((tab) => {
        const isActive = tab === active;
        return (
          <Pressable
            key={tab}
            accessibilityRole="tab"
            aria-selected={isActive}
            style={[styles.tab, isActive && styles.active]}
            onLayout={place(tab)}
            onPress={() => onChange(tab)}
          >
            <Text numberOfLines={1} style={[styles.label, isActive && styles.activeLabel]}>
              {labelOf(tab, personal)}
            </Text>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  /** Up to the edge of the window: a tab that is cut off tells of those behind it. */
  strip: { flexGrow: 0, marginRight: -16 },
  tabs: { paddingRight: 16 },
  tab: {
    minWidth: 88,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderBottomWidth: 3,
    borderBottomColor: 'transparent',
  },
  active: { borderBottomColor: TournamentColors.accent },
  label: { color: TournamentColors.textMuted, fontSize: 14, lineHeight: 20 },
  activeLabel: { color: TournamentColors.accentStrong, fontWeight: '800' },
});
