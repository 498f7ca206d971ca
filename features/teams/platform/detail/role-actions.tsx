/*
 * Offers the buttons at the foot of a team's page according to the user's role in it. Applying and
 * editing start at once, while leaving and disbanding pass through the page's confirmation first.
 */
import { StyleSheet, View } from 'react-native';

import { type PlatformTeam, type PlatformTeamDetail, isApproved, isUnderReview } from '@/features/teams/records';

import { DangerButton, Team } from '../kit';
import type { TeamsPage } from '../page/teams-page';

type RoleActionsProps = { page: TeamsPage; detail: PlatformTeamDetail; team: PlatformTeam; isBusy: boolean };

/**
 * The keys double as the action names sent with the confirmation, and ask accepts no others.
 */
const QUESTIONS = {
  leave: { title: '退出战队', description: '确定退出当前战队？' },
  disband: { title: '解散战队', description: '解散后所有成员将离队。历史记录保留，此操作无法撤销。' },
};

/** What the user's role allows. Vice captains and core members can't leave. */
export function RoleActions({ page, detail, team, isBusy }: RoleActionsProps) {
  const { teamId: team_id } = page;
  // Returns a handler, so the confirmation opens on the press and not while drawing.
  const ask = (action: keyof typeof QUESTIONS) => () =>
    page.confirm({ ...QUESTIONS[action], action, body: { team_id } });

  switch (detail.my_role) {
    case 'none': {
      // Any application status hides the button, so someone who has applied isn't offered it
      // again.
      if (!isApproved(team) || detail.application_status) return null;
      const onApply = () => page.submit('apply', { team_id, message: '' });
      return (
        <Team.Button
          label="申请加入"
          icon="account-plus-outline"
          busy={isBusy}
          style={styles.apply}
          onPress={onApply}
        />
      );
    }
    case 'member':
      return <Team.Button look="soft" label="退出战队" disabled={isBusy} onPress={ask('leave')} />;
    case 'captain': {
      // A team under review can be neither edited nor disbanded. The honours button isn't bound by
      // this and waits only for running work.
      const isLocked = isBusy || isUnderReview(team);
      const onEdit = () => page.form.openEditForm(team);
      return (
        <View style={styles.row}>
          <Team.Button label="编辑战队资料" disabled={isLocked} style={styles.share} onPress={onEdit} />
          {isApproved(team) && (
            <Team.Button
              look="soft"
              label="查看战队荣誉"
              disabled={isBusy}
              style={styles.share}
              onPress={page.openTeamHonors}
            />
          )}
          <DangerButton label="解散战队" disabled={isLocked} style={styles.share} onPress={ask('disband')} />
        </View>
      );
    }
    // Roles without a case of their own end here and get no buttons.
    default:
      return null;
  }
}

const styles = StyleSheet.create({
  apply: { minHeight: 56 },
  row: { flexDirection: 'row', gap: 8 },
  share: { flex: 1, paddingHorizontal: 4 },
});
