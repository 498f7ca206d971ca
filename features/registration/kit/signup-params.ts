import { useLocalSearchParams } from 'expo-router';

import { getParamText } from '@/core/route-param';

/** Of both signup pages; "" where the address names none. */
export type SignupRouteParams = { tournamentId: string; categoryId: string };

/** Links also name them as the service does. */
export function useSignupParams(): SignupRouteParams {
  const params = useLocalSearchParams();
  return {
    tournamentId: getParamText(params.tournamentId) || getParamText(params.comp_id),
    categoryId: getParamText(params.categoryId) || getParamText(params.category_id),
  };
}
