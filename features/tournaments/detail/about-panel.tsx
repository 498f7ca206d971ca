import { StyleSheet } from 'react-native';

import { Light } from '@/ui/kits';
import { AppRichText } from '@/ui/rich-text/rich-text';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { TournamentInfo } from '../records';

const { skin, Card } = Light;

export const AboutPanel = ({ info }: { info: TournamentInfo }) => (
  <>
    <Card title="赛事简介：">
      <Text style={[styles.brief, !info.brief && styles.none]}>{info.brief || '暂无赛事简介'}</Text>
    </Card>
    <Card title="赛事详情：">
      <AppRichText html={info.description} emptyText="暂无赛事详情" />
    </Card>
    <Card title="赛事规则：">
      <AppRichText html={info.rule_text} emptyText="暂无赛事规则" />
    </Card>
  </>
);

const styles = StyleSheet.create({
  brief: { ...TEXT.body, color: skin.text },
  none: { color: skin.muted },
});
