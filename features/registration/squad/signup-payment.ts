// From a confirmed quote, or a stored request, to its outcome.
import { createAccountWork } from '@/core/account/work';
import { AccountChanged, Refusal, isLostAnswer } from '@/core/errors';

import type { SquadOutcome, SquadRegistrationAttempt } from '../attempts/squad-attempts';
import { squadOrderNumber } from '../notice-routes';
import { SQUAD_ACCOUNT_CHANGED, isRefusedWith } from '../squad-api';
import { squadTeamPicture } from '../squad-records';
import { isRefunded, validateSquadQuote } from '../squad-rules';
import type { SignupLoad } from './signup-load';
import { type SignupMeans, type SignupPage, UNSETTLED } from './signup-page';
import { type SignupView, type SquadConfirmation, membersOn } from './signup-state';
import { modeTextOf } from './signup-texts';

export function createSignupPayment(page: SignupPage, means: SignupMeans, load: SignupLoad) {
  const { set, view } = page;
  const { attempts } = means;
  const { beginAccountWork } = createAccountWork(means.account);

  async function askQuote(squad_id: number, payer: number) {
    const reply = await means.protocol.requestPlatformSquadRegistration('payment-quote', { squad_id }, payer);
    return validateSquadQuote(reply, payer, squad_id);
  }

  async function pay({ quote, existing }: SquadConfirmation) {
    const payer = quote.payer_user_id;
    await beginAccountWork({ userId: payer, refusal: SQUAD_ACCOUNT_CHANGED });
    // Another page of the project, opened since, has read the store already and would offer this squad a second time.
    if (!page.isOnShow) throw new AccountChanged();
    const attempt = existing ?? (await attempts.rememberSquadRegistration(payer, quote, page.tournamentId));
    if (attempt.fee_diamonds !== quote.fee_diamonds || attempt.quote_version !== quote.quote_version) {
      throw new Refusal('该小队已有待确认报名，请先核对原请求');
    }
    return attempts.submitRememberedSquadRegistration(payer, attempt);
  }

  async function conclude(outcome: SquadOutcome, squadName: string, stored?: SquadRegistrationAttempt) {
    // A load clears the notice, so it comes first. The way back from the success page loads anyway.
    if (isRefunded(outcome.payment)) await load.loadSquadSignup();
    else showSuccess(outcome, squadName, stored);
    page.showResolvedPayment(outcome);
  }

  function showSuccess(outcome: SquadOutcome, squadName: string, stored?: SquadRegistrationAttempt) {
    const { squad_id, status, payment } = outcome;
    // A page without a project offers the stored requests of all others, and only there is their squad found.
    const project =
      stored && !view().selectedCategoryId
        ? { tournamentId: String(stored.comp_id || ''), categoryId: String(stored.category_id) }
        : page.projectParams();
    const params = { ...project, ...successParams(view(), outcome, squadName) };
    // The page takes taps while the next slides over it, and its next load may fail: it must not offer the squad again.
    page.changeSquad(squad_id, { status: status || 'submitted', payment });
    set({ pendingAttempts: view().pendingAttempts.filter((attempt) => attempt.squad_id !== squad_id) });
    if (page.isOnShow) means.open({ pathname: '/events/registration-success', params });
  }

  async function recover(error: unknown, { quote, squadName, retry, previousRefunded }: SquadConfirmation) {
    if (page.showSquadOperationFeedback(isLostAnswer(error) ? null : error, '报名结果尚未确认')) return;
    const { payer_user_id: payer, squad_id } = quote;
    const stored = await attempts.readPendingSquadRegistrations(payer, view().selectedCategoryId).catch(() => null);
    set({ errorText: '', ...(stored && { pendingAttempts: stored }) });

    // New terms are offered only once the old request can no longer be charged.
    const isFree = stored?.every((attempt) => attempt.squad_id !== squad_id);
    if (!isRefusedWith(error, 'quoteChanged') || !isFree || !(await load.loadSquadSignup())) return;
    try {
      set({
        confirmation: { quote: await askQuote(squad_id, payer), squadName, retry, previousRefunded },
        noticeText: '报名费用或名单已更新，请核对新报价后再次确认。',
      });
    } catch (failure) {
      page.showSquadOperationFeedback(failure, '报名报价刷新失败');
    }
  }

  return {
    askQuote,

    async confirmRegistration() {
      const { confirmation, busyKey } = view();
      if (!confirmation || busyKey) return;
      await page.whileBusy(`pay-${confirmation.quote.squad_id}`, async () => {
        set({ errorText: '' });
        await pay(confirmation)
          .finally(() => set({ confirmation: null }))
          .then(
            (outcome) => conclude(outcome, confirmation.squadName, confirmation.existing),
            (error: unknown) => recover(error, confirmation),
          );
      });
    },

    async resumeRegistration(attempt: SquadRegistrationAttempt) {
      const { busy, currentUserId, squadById } = view();
      if (busy) return;
      const name = squadById(attempt.squad_id)?.squad_name;
      await page.whileBusy(`recover-${attempt.squad_id}`, async () => {
        try {
          const outcome = await attempts.resolveSquadRegistration(currentUserId, attempt);
          if (outcome) await conclude(outcome, name || '参赛队伍', attempt);
          else set({ confirmation: { quote: attempt, existing: attempt, squadName: name || '原参赛小队' } });
        } catch (error) {
          page.showSquadOperationFeedback(error, UNSETTLED);
        }
      });
    },
  };
}
export type SignupPayment = ReturnType<typeof createSignupPayment>;

/** Enough to draw the success page before it has asked the service itself. */
function successParams(view: SignupView, { payment }: SquadOutcome, squadName: string) {
  const { selectedCategory: category, teamContext, teamMembers } = view;
  const squad = view.squadById(payment.squad_id);
  const members = squad ? membersOn(view.rosterFor(squad), teamMembers) : [];
  return {
    mode: 'team',
    squadId: String(payment.squad_id),
    submittedAt: String(payment.paid_at || ''),
    projectName: category?.category_name || '赛事项目',
    squadName,
    projectMode: modeTextOf(category),
    cover: category?.game?.music_image ?? '',
    teamLogo: squadTeamPicture(teamContext),
    amount: String(payment.amount_diamonds ?? 0),
    orderNo: squadOrderNumber(payment.order_no),
    members: encodeURIComponent(JSON.stringify(members)),
  };
}
