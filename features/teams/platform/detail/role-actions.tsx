import { StyleSheet, View } from 'react-native';

import { type PlatformTeam, type PlatformTeamDetail, isApproved } from '@/features/teams/records';

import type { TeamsPage } from '../page/teams-page';
import { TeamButton } from '../pieces/team-button';

type RoleActionsProps = { page: TeamsPage; detail: PlatformTeamDetail; team: PlatformTeam; isBusy: boolean };

const QUESTIONS = {
  leave: { title: '退出战队', description: '确定退出当前战队？' },
  disband: { title: '解散战队', description: '解散后所有成员将离队。历史记录保留，此操作无法撤销。' },
};

/** What the user's role allows. Vice captains and core members can't leave. */
export function RoleActions({ page, detail, team, isBusy }: RoleActionsProps) {
  const { teamId: team_id } = page;
  const ask = (action: keyof typeof QUESTIONS) => () =>
    page.confirm({ ...QUESTIONS[action], action, body: { team_id } });
  const [onLeave, onDisband] = [ask('leave'), ask('disband')];

  switch (detail.my_role) {
    case 'none': {
      if (!isApproved(team) || detail.application_status) return null;
      const onApply = () => page.submit('apply', { team_id, message: '' });
      return <TeamButton title="申请加入" icon="account-plus-outline" style={styles.apply} onPress={onApply} />;
    }
    case 'member':
      return <TeamButton secondary title="退出战队" disabled={isBusy} onPress={onLeave} />;
    case 'captain': {
      const isLocked = isBusy || !(isApproved(team) || team.review_status === 'rejected');
      const onEdit = () => page.form.openEditForm(team);
      return (
        <View style={styles.row}>
          <TeamButton title="编辑战队资料" disabled={isLocked} style={styles.share} onPress={onEdit} />
          {isApproved(team) && (
            <TeamButton
              secondary
              title="查看战队荣誉"
              disabled={isBusy}
              style={styles.share}
              onPress={page.openTeamHonors}
            />
          )}
          <TeamButton danger title="解散战队" disabled={isLocked} style={styles.share} onPress={onDisband} />
        </View>
      );
    }
    default:
      return null;
  }
}

const styles = StyleSheet.create({
  apply: { minHeight: 56 },
  row: { flexDirection: 'row', gap: 8 },
  share: { flex: 1, paddingHorizontal: 4 },
});
