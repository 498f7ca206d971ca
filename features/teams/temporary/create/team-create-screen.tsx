import { useLocalSearchParams, useNavigation, useRouter } from 'expo-router';
import { useCallback, useEffect, useMemo } from 'react';

import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { getTournamentTeamLogos } from '@/features/teams/temporary-api';
import { getTournamentBootstrap } from '@/features/tournaments/api';
import { useDict } from '@/features/tournaments/dictionary';
import {
  type TournamentBootstrap,
  type TournamentTeamLogo,
  normalizeTournamentBootstrap,
} from '@/features/tournaments/records';
import { Dark } from '@/ui/kits';

import { InlineState } from '../kit/inline-state';
import { TeamPage } from '../kit/team-page';
import { markTournamentSignupRefresh } from '../signup-refresh';
import { buildTeamLogoItems, offersSquadSignup, parseGameItemsParam, teamOptionsOf } from './rules';
import { TeamForm } from './team-form';
import { TournamentCard } from './tournament-card';

export function TeamCreateScreen() {
  const params = useLocalSearchParams();
  const link = {
    compId: getParamText(params.tournamentId) || getParamText(params.comp_id),
    categoryId: getParamText(params.categoryId) || getParamText(params.category_id),
    games: getParamText(params.games),
  };
  // What was chosen and agreed to for one tournament must not be sent for another.
  return <TeamCreate key={JSON.stringify(link)} {...link} />;
}

type Link = { compId: string; categoryId: string; games: string };

function TeamCreate({ compId, categoryId, games }: Link) {
  const router = useRouter();
  const navigation = useNavigation();
  const statusLabels = useDict(compId ? 'signup_status' : null);
  const [logos, logoLoader] = useLoader<TournamentTeamLogo[]>();
  const [load, loader] = useLoader<TournamentBootstrap>();
  const reloadLogos = useCallback(() => void logoLoader.load('first', loadLogos), [logoLoader]);
  const reload = useCallback(() => {
    reloadLogos();
    void loader.load('first', (signal) => loadTournament(compId, games, signal));
  }, [compId, games, loader, reloadLogos]);
  useEffect(reload, [reload]);

  const tournament = load.is === 'ready' ? load.data : null;
  // Judged once: a form must not vanish under the user's hands when the signup ends.
  const options = useMemo(() => tournament && teamOptionsOf(tournament, categoryId), [tournament, categoryId]);

  function handleBackPress() {
    // The event centre's own stack is asked: the tabs lie under every link, and only links lead here.
    if (navigation.getState()?.index) router.back();
    else router.replace(compId ? { pathname: '/events/projects', params: { comp_id: compId } } : '/events');
  }

  function finish() {
    markTournamentSignupRefresh(compId);
    handleBackPress();
  }

  return (
    <TeamPage title="创建赛事临时战队" onBackPress={handleBackPress}>
      <TournamentCard load={load} />
      {load.is === 'failed' && <Dark.Button look="soft" label="重试" onPress={reload} />}
      {tournament && options && options.projects.length > 0 && (
        <TeamForm
          compId={compId}
          categoryId={categoryId}
          tournament={tournament}
          options={options}
          logos={logos}
          onRetryLogos={reloadLogos}
          statusLabels={statusLabels}
          onCreated={finish}
        />
      )}
      {tournament && options?.projects.length === 0 && (
        <Dark.Card>
          <InlineState text="当前赛事暂无可报名的赛事临时战队项目" />
          {offersSquadSignup(tournament) && (
            <Dark.Button
              label="平台战队小队报名"
              accessibilityLabel="进入平台战队小队报名"
              onPress={() => router.replace({ pathname: '/events/squad-signup', params: { tournamentId: compId } })}
            />
          )}
        </Dark.Card>
      )}
    </TeamPage>
  );
}

async function loadLogos(signal: AbortSignal) {
  const { list } = await getTournamentTeamLogos(undefined, { signal });
  return buildTeamLogoItems(list);
}

/** The games of the link, where it names any, stand in for the tournament's own. */
async function loadTournament(comp_id: string, games: string, signal: AbortSignal): Promise<TournamentBootstrap> {
  if (!comp_id) return normalizeTournamentBootstrap(null);
  const tournament = normalizeTournamentBootstrap(await getTournamentBootstrap({ comp_id }, { signal }));
  const linked = parseGameItemsParam(games);
  return linked.length > 0 ? { ...tournament, games: linked } : tournament;
}
