import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { router, useLocalSearchParams } from 'expo-router';
import { ActivityIndicator, KeyboardAvoidingView, Pressable, StyleSheet, View } from 'react-native';

import { useStore } from '@/core/store';
import { goBack } from '@/shell/go-back';
import { WayBack } from '@/ui/overlay/way-back';
import { AppPageHeader } from '@/ui/page/page-header';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { TeamDetailView } from './detail/team-detail-view';
import { TeamForm } from './form/team-form';
import { MyTeamView } from './list/my-team-view';
import { TeamList } from './list/team-list';
import { TeamViewTabs } from './list/team-view-tabs';
import { ConfirmationDialog } from './page/confirmation-dialog';
import { NOTHING, type Overview, type TeamsView } from './page/overview';
import { PageError } from './page/page-error';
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
  const load = useStore(page.loader);
  const { error } = useStore(page.state);
  const { draft } = useStore(page.form.state);

  const isLoading = load.is === 'loading';
  const overview = load.is === 'ready' ? load.data : NOTHING;
  const { mine, detail, applications } = overview;
  const mayCreate = !teamId && !draft && !isLoading && !error && !mine?.team && !applications.total;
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
        <Browser page={page} view={teamId ? null : view} overview={overview} isLoading={isLoading} />
      )}
      <ConfirmationDialog page={page} />
      <WayBack isOpen={draft !== null} onBack={page.form.close} />
    </KeyboardAvoidingView>
  );
}

const VIEW_TITLES = { list: '战队', mine: '我的战队' };

/** In place: a new page would forget the search and the sorting. */
const openTeamView = (view: TeamsView) => router.setParams({ view: view === 'mine' ? view : undefined });

type BrowserProps = { page: TeamsPage; view: TeamsView | null; overview: Overview; isLoading: boolean };

/** The list or one's own team; without a view, what stands in for a team that has not come. */
function Browser({ page, view, overview, isLoading }: BrowserProps) {
  const { mine, teams, applications } = overview;
  return (
    <ResponsiveScreen keyboardShouldPersistTaps="handled" contentStyle={usePageInsets()}>
      <PageError page={page} />
      <View style={styles.body}>
        {view && <TeamViewTabs view={view} onChange={openTeamView} />}
        {isLoading ? (
          <ActivityIndicator size="large" color={TournamentColors.accent} style={styles.spinner} />
        ) : (
          <>
            {view === 'mine' && <MyTeamView page={page} mine={mine} applications={applications} />}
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
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="创建战队"
      hitSlop={8}
      style={({ pressed }) => [styles.create, pressed && styles.pressed]}
      onPress={onPress}
    >
      <MaterialCommunityIcons name="plus" size={15} color="#FFFFFF" />
      <Text style={styles.createLabel}>创建战队</Text>
    </Pressable>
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
  pressed: { opacity: 0.8 },
  createLabel: { color: '#FFFFFF', fontSize: 12, lineHeight: 16, fontWeight: '700' },
});
