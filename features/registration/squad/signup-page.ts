// What the load and the actions of one squad signup page share.
import type { Href } from 'expo-router';

import { LoginRequired, errorText } from '@/core/errors';
import type { MineWalletInfo } from '@/core/profile/mine';
import { createStore, updaterOf } from '@/core/store';
import type { PlatformTeamDetail } from '@/features/teams/records';
import type { TournamentBootstrap } from '@/features/tournaments/records';

import type { SquadOutcome, SquadRegistrationRequests } from '../attempts/squad-attempts';
import type { SignupRouteParams } from '../kit/signup-params';
import type { RegistrationAccount } from '../protocol';
import type { SquadProtocol } from '../squad-api';
import type { SquadRegistration } from '../squad-records';
import { isRefunded, squadPaymentText } from '../squad-rules';
import { FIRST_STATE, SQUAD_STATUS_TAGS, type SignupState, type SquadRoster, describeSignup } from './signup-state';

export type SignupMeans = {
  account: RegistrationAccount;
  protocol: SquadProtocol;
  attempts: SquadRegistrationRequests;
  getBootstrap: (tournamentId: string) => Promise<Pick<TournamentBootstrap, 'categories'>>;
  getTeam: (teamId: number) => Promise<Pick<PlatformTeamDetail, 'team' | 'members'>>;
  getWallet: (token: string) => Promise<MineWalletInfo | null>;
  open: (href: Href) => void;
  toast: (toast: { message: string; type: 'success' | 'error' }) => void;
  promptLogin: (returnTo: Href) => void;
};

export const UNSETTLED = '原报名结果尚未确认，请稍后重试';

export function createSignupPage({ tournamentId, categoryId }: SignupRouteParams, means: SignupMeans) {
  const firstState = { ...FIRST_STATE, selectedCategoryId: Number(categoryId) || 0 };
  const store = createStore<SignupState>(firstState);
  const set = updaterOf(store);

  const page = {
    store,
    set,
    tournamentId,
    /** What was under way when it was covered or closed still ends, but opens nothing. */
    isOnShow: false,
    view: () => describeSignup(store.get()),

    /** For another account. An action that runs still ends by itself. */
    reset: () => set({ ...firstState, busyKey: store.get().busyKey }),

    /** Without one, the squad shows the members that the service holds. */
    enterRoster(squadId: number, roster?: SquadRoster) {
      const { entry } = store.get();
      set({ entry: { ...entry, rosters: { ...entry.rosters, [squadId]: roster } } });
    },

    /** For what the service has confirmed and no load has brought yet. */
    changeSquad(id: number, change: Partial<SquadRegistration>) {
      set({ squads: store.get().squads.map((squad) => (squad.id === id ? { ...squad, ...change } : squad)) });
    },

    /** What names this project in the address of any page about it. */
    projectParams: () => ({ tournamentId, categoryId: String(store.get().selectedCategoryId || '') }),

    /** The key is taken before anything is awaited, so a second press finds the page busy. */
    async whileBusy<T>(busyKey: string, work: () => Promise<T>): Promise<T> {
      // It told of the action before.
      set({ busyKey, noticeText: '' });
      try {
        return await work();
      } finally {
        set({ busyKey: '' });
      }
    },

    promptLogin() {
      // After a change of account it would stand over whoever has just signed in.
      if (page.isOnShow) means.promptLogin({ pathname: '/events/squad-signup', params: page.projectParams() });
    },

    /** Tells whether it was the login that is missing. */
    showSquadOperationFeedback(error: unknown, fallback: string): boolean {
      const needsLogin = error instanceof LoginRequired;
      if (needsLogin) page.promptLogin();
      else means.toast({ message: errorText(error, fallback), type: 'error' });
      return needsLogin;
    },

    showResolvedPayment({ payment, status }: SquadOutcome) {
      const paid = squadPaymentText(payment);
      const label = SQUAD_STATUS_TAGS.get(status) ?? (status || '已提交');
      set({
        noticeText: isRefunded(payment)
          ? `原报名请求已确认，${paid}。重新报名需要再次确认。`
          : `${paid}。当前状态：${label}。`,
      });
    },
  };
  return page;
}
export type SignupPage = ReturnType<typeof createSignupPage>;
