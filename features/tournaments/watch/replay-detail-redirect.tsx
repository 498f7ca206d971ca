import { Redirect, useLocalSearchParams } from 'expo-router';

import { getParamText } from '@/core/route-param';

/** Links to a replay lead to its match, which also says so where there is none. */
export function ReplayDetailRedirect() {
  const s_id = getParamText(useLocalSearchParams<{ s_id?: string }>().s_id);
  return <Redirect href={{ pathname: '/events/match-detail', params: { s_id, section: 'replay' } }} />;
}
