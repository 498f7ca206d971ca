import { ApiError } from '@/core/api/api-error';
import { AccountChanged, LoginRequired, Refusal, errorText } from '@/core/errors';
import { createStore, updaterOf } from '@/core/store';

import {
  type PersonalRegistrationAttempt,
  type PersonalRegistrationStore,
  isDefinitiveRejection,
} from '../attempts/personal-attempts';
import { positiveId } from '../checks';
import {
  PERSONAL_REGISTRATION_RESULT_UNKNOWN,
  type PersonalRequest,
  isSameSession,
  readRegistrationSession,
} from '../personal-protocol';
import {
  type ConfirmedPersonalRegistration,
  type ParticipationMode,
  type PersonalRegistration,
  type RegistrationSession,
  SIGNUP_STATUS,
  validatePersonalRegistration,
} from '../personal-records';
import type { RegistrationAccount } from '../protocol';
import type { SignupRouteParams } from '../signup-params';
import type { SignupData } from './signup-data';
import { INITIAL_STATE, type SignupState, type ConfirmTarget, isAttempt, isLocked, withdrawable } from './signup-state';

type Agreement = 'rules' | 'policy';

type Needs = {
  params: SignupRouteParams;
  account: RegistrationAccount;
  request: PersonalRequest;
  attempts: PersonalRegistrationStore;
  loadData: (params: SignupRouteParams, session: RegistrationSession) => Promise<SignupData>;
  open: {
    success: (registration: ConfirmedPersonalRegistration) => void;
    detail: (registration: PersonalRegistration) => void;
    agreement: (kind: Agreement) => void;
  };
};

/** One load or action. */
type Run = {
  session: RegistrationSession;
  /** Gives what it waited for, or ends the run where the page or the account has moved on meanwhile. */
  wait: <T>(work: Promise<T>) => Promise<T>;
  counts: () => boolean;
};

type Work = (run: Run) => unknown;
type OnFailure = (error: unknown, run: Run) => unknown;

const NO_DIALOG = { confirmTarget: null, withdrawTarget: null };
const NO_PAGE = { data: null, quote: null, attempt: null };

export type PersonalSignupPage = ReturnType<typeof createPersonalSignupPage>;
export type SignupViewProps = { page: PersonalSignupPage; state: SignupState };

/** All that the signup page of one project does; its screen only draws. */
export function createPersonalSignupPage({ params, account, request, attempts, loadData, open }: Needs) {
  const state = createStore(INITIAL_STATE);
  const set = updaterOf(state);

  let heldSession: RegistrationSession | null = null;
  /** Rises with every load, focus and loss of focus: what began under an earlier one is dropped. */
  let generation = 0;
  let visit = 0;
  /** Stands for the one action that runs, which alone may release it. */
  let token: object | null = null;
  let isReadingAgreement = false;
  /** From the press that leaves until the next focus: a page still takes taps while another slides over it. */
  let isAway = false;

  /** False if a later load or visit has taken over the page. */
  async function run(session: RegistrationSession, work: Work, onFailure: OnFailure): Promise<boolean> {
    const own = generation;
    const counts = () => generation === own && account.isAccountSessionReadCurrent(session.generation);
    async function wait<T>(pending: Promise<T>) {
      const result = await pending;
      if (!counts()) throw new Error('Superseded');
      return result;
    }

    try {
      await work({ session, wait, counts });
    } catch (error) {
      if (counts()) await onFailure(error, { session, wait, counts });
    }
    if (generation !== own) return false;
    if (!counts()) set({ ...NO_PAGE, ...NO_DIALOG, loadError: new AccountChanged().message });
    return true;
  }

  async function act(busy: SignupState['busy'], work: Work, onFailure: OnFailure) {
    if (!heldSession || isAway) return;
    const own = (token = {});
    set({ busy });
    await run(heldSession, work, onFailure);
    if (token !== own) return;
    token = null;
    set({ busy: '' });
  }

  const askQuote = (session: RegistrationSession, mode: ParticipationMode) =>
    request('quote', { category_id: params.categoryId, participation_mode: mode }, session);

  const showLoadError = (error: unknown) => set({ loadError: errorText(error, '报名信息加载失败') });

  async function fill({ session, wait }: Run) {
    if (!positiveId(params.tournamentId) || !positiveId(params.categoryId)) throw new Refusal('赛事或项目编号无效');
    // Shown at once: its result can be asked for even where the rest fails to load.
    const attempt = await wait(attempts.read(session, params.categoryId));
    set({ attempt });

    const data = await wait(loadData(params, session));
    const mode = attempt?.participation_mode ?? (data.modes === 'offline' ? 'offline' : 'online');
    const quote = await wait(askQuote(session, mode));
    if (quote.category.comp_id !== Number(params.tournamentId)) throw new Refusal('报名报价与赛事不匹配');
    if (data.tournament.comp_id !== params.tournamentId) throw new Refusal('赛事基础资料与报名项目不匹配');
    set({ data, mode, quote });
  }

  async function load(session: RegistrationSession) {
    generation += 1;
    set({ ...NO_PAGE, isLoading: true, loadError: '' });
    if (await run(session, fill, showLoadError)) set({ isLoading: false });
  }

  /** Finds out whose page this is, and loads it unless it may stay as it stands. */
  async function verify({ mayStay = false, signedOut = '请先登录后报名' }) {
    const ownVisit = ++visit;
    generation += 1;
    token = null;
    set({ ...NO_DIALOG, busy: '', isVerifying: true });
    try {
      const session = await readRegistrationSession(account, account.beginAccountSessionRead());
      if (visit !== ownVisit) return;
      const isSameAccount = session !== null && isSameSession(session, heldSession);
      heldSession = session;
      if (!isSameAccount) set({ ...NO_PAGE, hasAgreed: false });
      if (!session) throw new LoginRequired(signedOut);
      if (!mayStay || !state.get().quote) await load(session);
    } catch (error) {
      if (visit === ownVisit) set({ loadError: errorText(error, '身份核验失败'), isLoading: false });
    }
    if (visit === ownVisit) set({ isVerifying: false });
  }

  async function openResult(session: RegistrationSession, registration: ConfirmedPersonalRegistration) {
    set({ attempt: null, confirmTarget: null });
    const isUndone = registration.status === SIGNUP_STATUS.withdrawn || registration.payment.status === 'refunded';
    if (!isUndone) return open.success(registration);
    set({ notice: '原报名请求已确认撤回或退款，请重新核对报名状态后确认新报名。' });
    await load(session);
  }

  /** Asks what became of a stored request. Where the service knows of none, the same one may be sent again. */
  async function resume({ session, wait }: Run, attempt: PersonalRegistrationAttempt) {
    const registration = await wait(attempts.resolve(session, attempt).catch(nullIfUnknown));
    if (registration) return openResult(session, registration);
    const { hasAgreed, data } = state.get();
    if (hasAgreed && data) set({ attempt, confirmTarget: attempt });
    else set({ attempt, notice: '原请求结果尚未确认。请先加载报名资料并阅读、确认协议，再继续原请求。' });
  }

  async function prepare(current: Run) {
    const { session, wait } = current;
    set({ notice: '' });
    const stored = await wait(attempts.read(session, params.categoryId));
    if (stored) return resume(current, stored);

    const { attempt, hasAgreed, mode } = state.get();
    // It was settled behind this page's back, while that was covered or in another tab.
    if (attempt) return load(session);
    if (!hasAgreed) return set({ notice: '请先阅读并同意赛事报名规则与用户协议' });
    const quote = await wait(askQuote(session, mode));
    set(quote.can_submit ? { quote, confirmTarget: quote } : { quote, notice: quote.reason || '当前不可报名' });
  }

  async function pay({ session, wait }: Run, target: ConfirmTarget) {
    set({ notice: '', loadError: '' });
    const attempt = isAttempt(target) ? target : await wait(attempts.remember(session, target, params.tournamentId));
    set({ attempt });
    const isAsShown =
      attempt.quote_version === target.quote_version &&
      attempt.amount_diamonds === target.amount_diamonds &&
      attempt.participation_mode === target.participation_mode;
    if (!isAsShown) throw new Refusal('已有原报名请求，请先核对原结果后继续');
    await openResult(session, await wait(attempts.submit(session, attempt)));
  }

  async function showPaymentFailure(error: unknown, { session, counts }: Run) {
    set({ confirmTarget: null });
    const attempt = await attempts.read(session, params.categoryId).catch(() => state.get().attempt);
    const text = errorText(error, '报名结果尚未确认');
    const notice = isDefinitiveRejection(error) ? text : `${text}。请查询原请求，勿重复发起付款。`;
    if (counts()) set({ attempt, notice });
  }

  async function withdraw({ session, wait }: Run, { signup_id, payment }: ConfirmedPersonalRegistration) {
    const reply = await wait(request('withdraw', { signup_id, payment_id: payment.id }, session));
    const withdrawn = validatePersonalRegistration(reply, session, params.categoryId);
    const notice = withdrawn.payment?.status === 'refunded' ? '报名已撤回，退款结果已确认' : '报名已撤回';
    set({ withdrawTarget: null, hasAgreed: false, notice });
    await load(session);
  }

  async function showWithdrawalFailure(error: unknown, { session }: Run) {
    set({ withdrawTarget: null, notice: errorText(error, '撤回结果尚未确认，请刷新报名状态') });
    // Only the reply may have been lost.
    await load(session);
  }

  const isIdle = () => !isAway && !isLocked(state.get());

  return {
    get: state.get,
    subscribe: state.subscribe,

    /** Anywhere but in the rules and the agreement, the registration may have changed. */
    focus: () => {
      const mayStay = isReadingAgreement;
      isReadingAgreement = false;
      isAway = false;
      return verify({ mayStay });
    },

    blur: () => {
      isAway = true;
      visit += 1;
      generation += 1;
    },

    reloadPage: async () => {
      if (heldSession && account.isAccountSessionReadCurrent(heldSession.generation)) return load(heldSession);
      return verify(heldSession ? {} : { signedOut: '请返回页面重新登录后重试' });
    },

    toggleAgreement: () => {
      if (isIdle()) set({ hasAgreed: !state.get().hasAgreed });
    },

    chooseMode: async (mode: ParticipationMode) => {
      if (!isIdle() || state.get().attempt || mode === state.get().mode) return;
      const requote = async ({ session, wait }: Run) => {
        set({ mode, quote: null, loadError: '' });
        set({ quote: await wait(askQuote(session, mode)) });
      };
      await act('quote', requote, showLoadError);
    },

    prepareRegistration: async () => {
      if (!isIdle() || !(state.get().data || state.get().attempt)) return;
      await act('quote', prepare, (error) => set({ notice: errorText(error, '原报名结果尚未确认，请稍后重试') }));
    },

    confirmRegistration: async () => {
      const { confirmTarget, isVerifying, hasAgreed } = state.get();
      if (token || !confirmTarget || isVerifying || !hasAgreed) return;
      await act('submit', (current) => pay(current, confirmTarget), showPaymentFailure);
    },

    openWithdraw: () => {
      if (isIdle()) set({ withdrawTarget: withdrawable(state.get().quote) });
    },

    withdrawRegistration: async () => {
      const { withdrawTarget, isVerifying } = state.get();
      if (token || !withdrawTarget || isVerifying) return;
      await act('withdraw', (current) => withdraw(current, withdrawTarget), showWithdrawalFailure);
    },

    cancelDialog: () => {
      if (!token) set(NO_DIALOG);
    },

    openAgreement: (kind: Agreement) => {
      if (!isIdle()) return;
      isAway = true;
      isReadingAgreement = true;
      open.agreement(kind);
    },

    openDetail: () => {
      const latest = state.get().quote?.latest_registration;
      if (!isIdle() || !latest) return;
      isAway = true;
      open.detail(latest);
    },
  };
}

function nullIfUnknown(error: unknown): null {
  if (error instanceof ApiError && error.businessCode === PERSONAL_REGISTRATION_RESULT_UNKNOWN) return null;
  throw error;
}
