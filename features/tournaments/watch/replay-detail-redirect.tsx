import { Redirect, useLocalSearchParams } from 'expo-router';

import { getParamText } from '@/core/route-param';

import { getTournamentMatchRoute } from '../schedule';

/** Links to a replay lead to its match, which also says so where there is none. */
export function ReplayDetailRedirect() {
  const s_id = getParamText(useLocalSearchParams<{ s_id?: string }>().s_id);
  return <Redirect href={getTournamentMatchRoute(s_id, 'replay') ?? '/events/match-detail'} />;
}
