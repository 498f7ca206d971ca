import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { router, useLocalSearchParams } from 'expo-router';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';

import { failureText } from '@/core/loading/loader';
import { useStore } from '@/core/store';
import { goBack } from '@/shell/go-back';
import { FailureNotice } from '@/ui/list/failure-notice';
import { WayBack } from '@/ui/overlay/way-back';
import { AppPageHeader } from '@/ui/page/page-header';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Press } from '@/ui/skinned/press';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { TeamDetailView } from './detail/team-detail-view';
import { TeamForm } from './form/team-form';
import { Team } from './kit';
import { MyTeamView } from './list/my-team-view';
import { TeamList } from './list/team-list';
import { TeamViewTabs } from './list/team-view-tabs';
import { ConfirmationDialog } from './page/confirmation-dialog';
import { type TeamsView, shownOf } from './page/overview';
import { usePageInsets } from './page/page-insets';
import type { TeamsPage } from './page/teams-page';
import { type TeamsAddress, type TeamsParams, readTeamsParams, useTeamsPage } from './page/use-teams-page';
import { ApplicationsPager } from './pieces/pagers';
import { TEAM_PAGE_WIDTH } from './tables';

/** All teams, one's own, or the one that the address names. Nothing of one team outlives a change to another. */
export function PlatformTeamsPage() {
  const address = readTeamsParams(useLocalSearchParams<TeamsParams>());
  return <Teams key={address.teamId} address={address} />;
}

function Teams({ address }: { address: TeamsAddress }) {
  const { teamId, view } = address;
  const page = useTeamsPage(address);
  const { mine, detail, applications } = shownOf(useStore(page.loader));
  const { draft } = useStore(page.form.state);
  const mayCreate = !teamId && !draft && mine && !mine.team && !applications.total;
  const formTitle = draft && (draft.team_id ? '编辑战队' : '创建战队');

  return (
    <KeyboardAvoidingView behavior="padding" style={styles.screen}>
      <AppPageHeader
        title={formTitle ?? (teamId ? '战队详情' : VIEW_TITLES[view])}
        titleColor={TournamentColors.text}
        backgroundColor="transparent"
        backButtonStyle={styles.back}
        contentMaxWidth={TEAM_PAGE_WIDTH}
        rightContent={mayCreate && <CreateButton onPress={page.form.openCreateForm} />}
        onBackPress={draft ? page.form.close : () => goBack(router)}
      />
      {draft ? (
        <TeamForm page={page} draft={draft} />
      ) : detail?.team ? (
        <TeamDetailView page={page} detail={detail} team={detail.team} applications={applications} />
      ) : (
        <Browser page={page} view={teamId ? null : view} />
      )}
      <ConfirmationDialog page={page} />
      <WayBack isOpen={draft !== null} onBack={page.form.close} />
    </KeyboardAvoidingView>
  );
}

const VIEW_TITLES = { list: '战队', mine: '我的战队' };

/** In place: a new page would forget the search and the sorting. */
const openTeamView = (view: TeamsView) => router.setParams({ view: view === 'mine' ? view : undefined });

/** The list or one's own team; without a view, what stands in for a team that has not come. */
function Browser({ page, view }: { page: TeamsPage; view: TeamsView | null }) {
  const load = useStore(page.loader);
  const { mine, teams, applications } = shownOf(load);
  const error = load.is === 'failed' && failureText(load, '战队加载失败，请重试');
  return (
    <ResponsiveScreen keyboardShouldPersistTaps="handled" contentStyle={usePageInsets()}>
      {!!error && <FailureNotice text={error} retryLabel="重新加载" onRetry={page.reload} />}
      <View style={styles.body}>
        {view && <TeamViewTabs view={view} onChange={openTeamView} />}
        {load.is === 'loading' ? (
          <Spinner size="large" color={Team.skin.onSoft} style={styles.spinner} />
        ) : (
          <>
            {view === 'mine' && mine && <MyTeamView page={page} mine={mine} applications={applications} />}
            {view === 'list' && mine && <TeamList page={page} teams={teams} />}
            <ApplicationsPager page={page} lastPage={applications.lastPage} />
          </>
        )}
      </View>
    </ResponsiveScreen>
  );
}

function CreateButton({ onPress }: { onPress: () => void }) {
  return (
    <Press accessibilityLabel="创建战队" hitSlop={8} style={styles.create} onPress={onPress}>
      <MaterialCommunityIcons name="plus" size={15} color="#FFFFFF" />
      <Text style={styles.createLabel}>创建战队</Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: TournamentColors.background },
  back: { borderColor: TournamentColors.line, backgroundColor: TournamentColors.surface },
  body: { gap: 12 },
  spinner: { marginTop: 120 },
  create: {
    width: 86,
    height: 28,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    borderRadius: 14,
    backgroundColor: TournamentColors.accent,
  },
  createLabel: { ...TEXT.note, color: '#FFFFFF', fontWeight: '700' },
});
