import { Pressable, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { TournamentColors, TournamentShadow } from '@/ui/tokens';

const tabs = { intro: '赛事介绍', projects: '比赛项目', schedule: '赛事赛程', about: '关于赛事' };

export type DetailTab = keyof typeof tabs;

export const readDetailTab = (value: string): DetailTab =>
  Object.hasOwn(tabs, value) ? (value as DetailTab) : 'intro';

export function DetailTabs({ tab, onChange }: { tab: DetailTab; onChange: (tab: DetailTab) => void }) {
  return (
    <View accessibilityRole="tablist" style={styles.bar}>
      {Object.entries(tabs).map(([key, label]) => {
        const isSelected = key === tab;
        return (
          <Pressable
            key={key}
            accessibilityRole="tab"
            aria-selected={isSelected}
            style={styles.tab}
            onPress={() => onChange(key as DetailTab)}
          >
            <Text style={[styles.label, isSelected && styles.labelSelected]}>{label}</Text>
            <View style={[styles.mark, isSelected && styles.markSelected]} />
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    borderRadius: 14,
    backgroundColor: TournamentColors.surface,
    ...TournamentShadow,
  },
  tab: { flex: 1, alignItems: 'center', gap: 4, paddingTop: 12, paddingBottom: 8 },
  label: { color: TournamentColors.textMuted, fontSize: 14, lineHeight: 20 },
  labelSelected: { color: TournamentColors.accentStrong, fontWeight: '800' },
  mark: { width: 20, height: 3, borderRadius: 2 },
  markSelected: { backgroundColor: TournamentColors.accentStrong },
});
