/*
 * Lists the applications of the loaded page, with a button to accept and one to refuse on each
 * row. A press submits a review with the application's id and the decision through the page, and
 * nothing is removed here: the rows change when the parent passes new ones.
 */
import { StyleSheet, View } from 'react-native';

import type { Paged } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import type { PlatformTeamApplication } from '@/features/teams/records';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { Team } from '../kit';
import type { TeamsPage } from '../page/teams-page';
import { ApplicationNote, applicationStyles } from '../pieces/application-note';
import { formatTalvoNumber } from '../texts';

/**
 * While isBusy is true the buttons of all rows are disabled, not just those of the row that was
 * pressed.
 */
type ApplicationsProps = { page: TeamsPage; applications: Paged<PlatformTeamApplication>; isBusy: boolean };

/** Who waits for the captain's word. */
export function Applications({ page, applications: { rows, total: applicationTotal }, isBusy }: ApplicationsProps) {
  const keys = keysOf(rows, ({ id }) => id);
  // Takes the id and decision at drawing time and returns the handler, so nothing is submitted
  // until the press.
  const onReview = (application_id: number, decision: 'approved' | 'rejected') => () =>
    page.submit('review', { application_id, decision });

  return (
    <Team.Card style={styles.card}>
      <View style={styles.head}>
        <Text accessibilityRole="header" style={styles.title}>
          入队申请
        </Text>
        <Text style={styles.total}>{applicationTotal ?? 0}</Text>
      </View>
      {rows.length === 0 && <Text style={styles.none}>暂无待审核申请</Text>}
      {rows.map((row, place) => (
        <View key={keys[place]} style={applicationStyles.row}>
          <ApplicationNote name={row.nickname || formatTalvoNumber(row)} message={row.message} />
          <Team.Button isSmall label="同意" disabled={isBusy} onPress={onReview(row.id, 'approved')} />
          <Team.Button isSmall look="soft" label="拒绝" disabled={isBusy} onPress={onReview(row.id, 'rejected')} />
        </View>
      ))}
    </Team.Card>
  );
}

/**
 * The badge of the total is 22 high and at least 22 wide with a radius of 11: a single digit sits
 * in a circle, and a longer number stretches it to a pill. That total comes from the paging data,
 * so it can exceed the rows on show.
 */
const styles = StyleSheet.create({
  card: { gap: 10 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { ...TEXT.title, color: Team.skin.text, fontWeight: '800' },
  total: {
    minWidth: 22,
    paddingHorizontal: 4,
    borderRadius: 11,
    backgroundColor: Team.skin.onSoft,
    color: '#FFFFFF',
    fontSize: 11,
    lineHeight: 22,
    fontWeight: '700',
    textAlign: 'center',
  },
  none: { ...TEXT.small, color: Team.skin.muted },
});
