/*
 * Answers what the user's own team is: a card for the team joined, a card of applications still
 * waiting, or an invitation to create one. The three cases are tried in that order from the
 * membership and the applications passed in. Nothing is loaded or stored here; presses go to the
 * page object, which opens a team or one of the forms.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import type { Paged } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import type { PlatformTeam, PlatformTeamApplication, PlatformTeamMembership } from '@/features/teams/records';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { Team } from '../kit';
import type { TeamsPage } from '../page/teams-page';
import { ApplicationNote, applicationStyles } from '../pieces/application-note';
import { IconLine } from '../pieces/icon-line';
import { ReviewNotice } from '../pieces/review-notice';
import { TeamLogo } from '../team-logo';
import { PENDING_COLOR, formatTeamRegion, formatTeamReview } from '../texts';
import { NoTeams } from './no-teams';

type MyTeamViewProps = {
  page: TeamsPage;
  /**
   * A membership record is there even for a user without a team; its team field tells the two
   * apart.
   */
  mine: PlatformTeamMembership;
  applications: Paged<PlatformTeamApplication>;
};

/**
 * The order matters: someone who has a team sees it even if applications are still listed, and the
 * create button appears when there is neither a team nor an application.
 */
export function MyTeamView({ page, mine, applications }: MyTeamViewProps) {
  if (mine.team) return <TeamCard page={page} team={mine.team} isCaptain={mine.my_role === 'captain'} />;
  // Tests the total, not the rows, so the card also shows when the count is above zero but the
  // given page of rows is empty.
  if (applications.total) return <PendingCard page={page} applications={applications} />;
  return (
    <NoTeams title="还没有加入战队" hint="创建一支战队，或从战队列表申请加入。">
      <Team.Button label="创建战队" onPress={page.form.openCreateForm} />
    </NoTeams>
  );
}

/**
 * Both captains and members can enter the team. The button to edit shows just for a captain whose
 * team was rejected, and it passes the whole team so that the form can start from it. A member of
 * the same rejected team sees the review notice without that button.
 */
function TeamCard({ page, team, isCaptain }: { page: TeamsPage; team: PlatformTeam; isCaptain: boolean }) {
  return (
    <Team.Card style={styles.card}>
      <View style={styles.head}>
        <TeamLogo square uri={team.logo} seed={team.id} />
        <View style={styles.names}>
          <Text style={styles.small}>我的战队</Text>
          <Text numberOfLines={1} style={styles.name}>
            {team.name}
          </Text>
          <Text style={styles.small}>{`ID ${team.id} · ${isCaptain ? '队长' : '成员'}`}</Text>
        </View>
      </View>
      <ReviewNotice {...formatTeamReview(team)} />
      <IconLine icon="map-marker-outline" text={formatTeamRegion(team)} color={TournamentColors.textMuted} size={13} />
      <View style={styles.buttons}>
        <Team.Button label="进入战队" style={styles.button} onPress={() => page.openTeam(team.id)} />
        {isCaptain && team.review_status === 'rejected' && (
          <Team.Button
            look="soft"
            label="修改资料"
            style={styles.button}
            onPress={() => page.form.openEditForm(team)}
          />
        )}
      </View>
    </Team.Card>
  );
}

/**
 * The count in the notice is the total over all pages, while the rows are those of the page passed
 * in: with a total of 12 and 10 rows it says 12 and lists 10. A row without a team name shows its
 * id, as in 战队 42, and a press opens that team.
 */
function PendingCard({ page, applications: { rows, total: applicationTotal } }: Omit<MyTeamViewProps, 'mine'>) {
  // Keys come from the application ids, not the team ids, and are matched to the rows by position.
  const keys = keysOf(rows, ({ id }) => id);
  return (
    <Team.Card style={styles.card}>
      <ReviewNotice
        icon="clock-outline"
        color={PENDING_COLOR}
        title="申请处理中"
        description={`你有 ${applicationTotal} 个待审核的入队申请，审核结果会显示在这里。`}
      />
      {rows.map(({ team_id, team_name, message }, place) => (
        <Press key={keys[place]} style={applicationStyles.row} onPress={() => page.openTeam(team_id)}>
          <ApplicationNote name={team_name || `战队 ${team_id}`} message={message} />
          <MaterialCommunityIcons name="chevron-right" size={20} color={TournamentColors.textSoft} />
        </Press>
      ))}
    </Team.Card>
  );
}

/**
 * The buttons grow to share the line, so a single one fills it and two split it; they wrap when
 * the line is too narrow. The names column takes the width left by the logo, which lets a long
 * team name be cut to one line.
 */
const styles = StyleSheet.create({
  card: { gap: 14, padding: 16 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  names: { flex: 1, gap: 2 },
  name: { color: TournamentColors.text, fontSize: 19, lineHeight: 26, fontWeight: '800' },
  small: { ...TEXT.note, color: TournamentColors.textMuted },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  button: { flexGrow: 1 },
});
