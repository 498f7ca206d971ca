/*
 * Connects the signup logic to the app's services and to React. `means` binds account, protocol,
 * stored attempts, loaders and overlays once for the module. The hook makes one signup per mounted
 * component, focuses it while its screen has focus, and turns each store snapshot into the view
 * that the page draws.
 */
import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';

import { getMineWalletInfo } from '@/core/profile/mine';
import { useStore } from '@/core/store';
import { readPlatformTeam } from '@/features/teams/api';
import { getTournamentBootstrap } from '@/features/tournaments/api';
import { normalizeTournamentBootstrap } from '@/features/tournaments/records';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { showAppToast } from '@/ui/overlay/toast';
import { openRoute } from '@/ui/page/open-route';

import { squadRegistrationRequests } from '../attempts/squad-attempts';
import type { SignupRouteParams } from '../kit/signup-params';
import { signedInAccount } from '../protocol';
import { changePlatformSquad, requestPlatformSquadRegistration } from '../squad-api';
import type { SignupMeans } from './signup-page';
import { type SignupView, describeSignup } from './signup-state';
import { type SquadSignup, createSquadSignup } from './squad-signup';

const means: SignupMeans = {
  account: signedInAccount,
  protocol: { requestPlatformSquadRegistration, changePlatformSquad },
  attempts: squadRegistrationRequests,
  // The raw reply is normalized here, so the signup logic receives the same shape as from the
  // tests' `getBootstrap`.
  getBootstrap: async (comp_id) => normalizeTournamentBootstrap(await getTournamentBootstrap({ comp_id })),
  getTeam: async (team_id) => await readPlatformTeam('detail', { team_id }),
  getWallet: (token) => getMineWalletInfo({ token }),
  open: openRoute,
  toast: showAppToast,
  promptLogin: showGlobalLoginPrompt,
};

/** What every part of the page is handed: what to draw, and what to call. */
export type SignupProps = { view: SignupView; signup: SquadSignup };

/** For one address: key the component by it. */
export function useSquadSignup(address: SignupRouteParams): SignupProps {
  // Made at mount and kept, so a later change of `address` has no effect on this signup. A new key
  // mounts a new component and with it a new signup.
  const [signup] = useState(() => createSquadSignup(address, means));
  useFocusEffect(
    useCallback(() => {
      // `useFocusEffect` starts over when its callback changes. `useCallback` keeps it the same
      // across renders; without it each render would blur and focus the signup again.
      signup.focus();
      return signup.blur;
    }, [signup]),
  );
  return { view: describeSignup(useStore(signup)), signup };
}
