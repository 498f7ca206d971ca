import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { AppRichText } from '@/ui/rich-text/rich-text';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import type { TournamentInfo } from '../records';
import { Panel } from './panel';

export function AboutPanel({ info }: { info: TournamentInfo }) {
  return (
    <>
      <Section title="赛事简介：">
        <Text style={[styles.brief, !info.brief && styles.none]}>{info.brief || '暂无赛事简介'}</Text>
      </Section>
      <Section title="赛事详情：">
        <AppRichText html={info.description} emptyText="暂无赛事详情" />
      </Section>
      <Section title="赛事规则：">
        <AppRichText html={info.rule_text} emptyText="暂无赛事规则" />
      </Section>
    </>
  );
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Panel>
    <Text accessibilityRole="header" style={styles.title}>
      {title}
    </Text>
    {children}
  </Panel>
);

const styles = StyleSheet.create({
  title: { color: TournamentColors.text, fontSize: 15, lineHeight: 21, fontWeight: '800' },
  brief: { color: TournamentColors.text, fontSize: 14, lineHeight: 22 },
  none: { color: TournamentColors.textMuted },
});
