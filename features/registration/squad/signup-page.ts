// What the load and the actions of one squad signup page share.
import type { Href } from 'expo-router';

import { errorText } from '@/core/errors';
import type { MineWalletInfo } from '@/core/profile/mine';
import { createStore, updaterOf } from '@/core/store';
import type { PlatformTeamDetail } from '@/features/teams/records';
import type { TournamentBootstrap } from '@/features/tournaments/records';
import { isLoginRequiredError } from '@/shell/access/login-required';

import type { SquadOutcome, SquadRegistrationRequests } from '../attempts/squad-attempts';
import type { RegistrationAccount } from '../protocol';
import type { SignupRouteParams } from '../signup-params';
import type { SquadProtocol } from '../squad-protocol';
import type { SquadRegistration } from '../squad-records';
import { isRefunded, squadPaymentText } from '../squad-rules';
import { FIRST_STATE, SQUAD_STATUS_TAGS, type SignupState, describeSignup } from './signup-state';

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
  const store = createStore<SignupState>({ ...FIRST_STATE, selectedCategoryId: Number(categoryId) || 0 });
  const set = updaterOf(store);

  const page = {
    store,
    set,
    tournamentId,
    /** Its screen has been closed; what was under way still ends. */
    hasGone: false,
    view: () => describeSignup(store.get()),

    /** For what the service has confirmed and no load has brought yet. */
    changeSquad(id: number, change: Partial<SquadRegistration>) {
      set({ squads: store.get().squads.map((squad) => (squad.id === id ? { ...squad, ...change } : squad)) });
    },

    /** What names this project in the address of any page about it. */
    projectParams: () => ({ tournamentId, categoryId: String(store.get().selectedCategoryId || '') }),

    /** The key is taken before anything is awaited, so a second press finds the page busy. */
    async whileBusy<T>(busyKey: string, work: () => Promise<T>): Promise<T> {
      set({ busyKey });
      try {
        return await work();
      } finally {
        set({ busyKey: '' });
      }
    },

    promptLogin() {
      // After a change of account it would stand over whoever has just signed in.
      if (!page.hasGone) means.promptLogin({ pathname: '/events/squad-signup', params: page.projectParams() });
    },

    /** Tells whether it was the login that is missing. */
    showSquadOperationFeedback(error: unknown, fallback: string): boolean {
      const needsLogin = isLoginRequiredError(error);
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
