import { Redirect } from 'expo-router';

import { useSignupParams } from '../kit/signup-params';

/** Links to the retired signup page lead to their project, or to their tournament's projects. */
export function LegacySignupRedirect() {
  const { tournamentId: comp_id, categoryId: category_id } = useSignupParams();
  if (!category_id) return <Redirect href={{ pathname: '/events/projects', params: { comp_id } }} />;
  return <Redirect href={{ pathname: '/events/projects/detail', params: { comp_id, category_id } }} />;
}
