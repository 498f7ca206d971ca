import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/store';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { Team } from '../kit';
import type { TeamsPage } from '../page/teams-page';

type PagerProps = { page: TeamsPage; lastPage: number };

export const ListPager = (pager: PagerProps) => <Pager {...pager} turns="listPage" back="上一页" on="下一页" />;

export function ApplicationsPager(pager: PagerProps) {
  const isBusy = useStore(pager.page.deeds).running !== null;
  return (
    <Pager
      {...pager}
      turns="applicationsPage"
      label="申请记录翻页"
      back="上一页申请"
      on="下一页申请"
      disabled={isBusy}
    />
  );
}

type Turning = { turns: 'listPage' | 'applicationsPage'; label?: string; back: string; on: string; disabled?: boolean };

function Pager({ page, lastPage, turns, label, back, on, disabled }: PagerProps & Turning) {
  const current = useStore(page.choice)[turns];
  if (lastPage <= 1) return null;
  const turnBy = (pages: number) => () => page.choose({ [turns]: current + pages });
  return (
    <View style={styles.pager}>
      {!!label && <Text style={styles.label}>{label}</Text>}
      <View style={styles.row}>
        <Team.Button isSmall look="soft" label={back} disabled={disabled || current <= 1} onPress={turnBy(-1)} />
        <Text style={styles.number}>{`${current} / ${lastPage}`}</Text>
        <Team.Button isSmall look="soft" label={on} disabled={disabled || current >= lastPage} onPress={turnBy(1)} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pager: { alignItems: 'center', gap: 8, paddingTop: 4 },
  label: { ...TEXT.note, color: Team.skin.muted },
  row: { flexDirection: 'row', alignItems: 'center', gap: 18 },
  number: { ...TEXT.body, color: Team.skin.text, fontWeight: '700' },
});
