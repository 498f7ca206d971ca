import { router, useFocusEffect, useNavigation } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';

import { getParamText } from '@/core/route-param';
import { openRoute } from '@/ui/page/open-route';

import { readRouteId } from '../route-id';
import { TEAMS } from '../tables';
import type { TeamsView } from './overview';
import { createTeamsPage } from './teams-page';

export type TeamsParams = Partial<Record<'teamId' | 'tab' | 'channel' | 'view', string | string[]>>;

export function readTeamsParams(params: TeamsParams) {
  const teamId = readRouteId(params.teamId);
  const view: TeamsView = !teamId && getParamText(params.view) === 'mine' ? 'mine' : 'list';
  return {
    teamId,
    view,
    detailTab: getParamText(params.tab) || 'members',
    selectedChannel: getParamText(params.channel) || 'all',
  };
}

export type TeamsAddress = ReturnType<typeof readTeamsParams>;

function isPlainList(route: { name: string; params?: object } | undefined) {
  const { teamId, view } = readTeamsParams(route?.params ?? {});
  return route?.name === 'index' && !teamId && view === 'list';
}

/** Ties the page to the router. It stays with the team that it was made for: key its component by the team. */
export function useTeamsPage({ teamId, view, detailTab, selectedChannel }: TeamsAddress) {
  const navigation = useNavigation();
  const [page] = useState(() =>
    createTeamsPage(
      teamId,
      { detailTab, selectedChannel },
      {
        toTeam: (id) => openRoute({ pathname: TEAMS, params: { teamId: String(id) } }),
        toHonors: () => openRoute({ pathname: '/teams/honors', params: { teamId: String(teamId) } }),
        toMyTeam: () => router.replace({ pathname: TEAMS, params: { view: 'mine' } }),
        // Laid over the list that one came from, it would show twice on the way back.
        toList: () => (isPlainList(navigation.getState()?.routes.at(-2)) ? router.back() : router.replace(TEAMS)),
      },
    ),
  );

  useEffect(() => page.place.patch({ detailTab, selectedChannel }), [page, detailTab, selectedChannel]);
  useFocusEffect(useCallback(() => page.enter(view), [page, view]));
  return page;
}
