import { ApiError } from '@/core/api/api-error';
import { AccountChanged, Refusal, errorText, isLostAnswer } from '@/core/errors';
import { createStore, updaterOf } from '@/core/store';

import {
  type PersonalRegistrationAttempt,
  type PersonalRegistrationStore,
  isDefinitiveRejection,
} from '../attempts/personal-attempts';
import { positiveId } from '../checks';
import type { SignupRouteParams } from '../kit/signup-params';
import {
  PERSONAL_REGISTRATION_RESULT_UNKNOWN,
  type PersonalRequest,
  isSameSession,
  readRegistrationSession,
} from '../personal-api';
import {
  type ConfirmedPersonalRegistration,
  type ParticipationMode,
  type PersonalRegistration,
  type RegistrationSession,
  SIGNUP_STATUS,
  validatePersonalRegistration,
} from '../personal-records';
import type { RegistrationAccount } from '../protocol';
import type { SignupData } from './signup-data';
import {
  type ConfirmTarget,
  INITIAL_STATE,
  NOTHING_ENTERED,
  type SignupEntry,
  type SignupState,
  isAttempt,
  isLocked,
  modeOf,
  withdrawable,
} from './signup-state';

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

/** Another device has: the withdrawal was of the round before. */
const ENTERED_ANEW = '原报名已撤回，当前另有一笔报名，请核对';

const withdrawnPage = ({ payment }: PersonalRegistration) => ({
  entry: NOTHING_ENTERED,
  notice: payment?.status === 'refunded' ? '报名已撤回，退款结果已确认' : '报名已撤回',
});

/** All that the signup page of one project does; its screen only draws. */
export function createPersonalSignupPage({ params, account, request, attempts, loadData, open }: Needs) {
  const state = createStore(INITIAL_STATE);
  const set = updaterOf(state);
  const enter = (change: Partial<SignupEntry>) => set({ entry: { ...state.get().entry, ...change } });

  let heldSession: RegistrationSession | null = null;
  /** Rises with every load, action, focus and loss of focus: what began under an earlier one is dropped. */
  let generation = 0;
  /**
   * Nothing is done while it is set: from the press that leaves, since a page still takes taps while another slides
   * over it, until it is known who has come back.
   */
  let away: 'reading' | 'elsewhere' | null = 'elsewhere';

  /** Takes the place of whatever runs. */
  async function run(busy: SignupState['busy'], work: Work, onFailure?: OnFailure) {
    const session = heldSession;
    if (!session || away) return;
    const own = ++generation;
    const counts = () => generation === own && account.isAccountSessionReadCurrent(session.generation);
    async function wait<T>(pending: Promise<T>) {
      const result = await pending;
      if (!counts()) throw new Error('Superseded');
      return result;
    }

    set({ busy });
    try {
      await work({ session, wait, counts });
    } catch (error) {
      if (counts()) await onFailure?.(error, { session, wait, counts });
    }
    if (generation !== own) return;
    if (!counts()) set({ ...NO_PAGE, ...NO_DIALOG, loadError: new AccountChanged().message });
    set({ busy: '', isLoading: false });
  }

  const askQuote = (session: RegistrationSession, mode: ParticipationMode) =>
    request('quote', { category_id: params.categoryId, participation_mode: mode }, session);

  const showLoadError = (error: unknown) =>
    set({ data: null, quote: null, loadError: errorText(error, '报名信息加载失败') });

  /** The player chose its mode too, and keeps it once the request is settled. */
  function showAttempt(attempt: PersonalRegistrationAttempt | null) {
    set({ attempt });
    if (attempt) enter({ mode: attempt.participation_mode });
  }

  async function fill({ session, wait }: Run) {
    if (!positiveId(params.tournamentId) || !positiveId(params.categoryId)) throw new Refusal('赛事或项目编号无效');
    // Shown at once: its result can be asked for even where the rest fails to load.
    showAttempt(await wait(attempts.read(session, params.categoryId)));
    const data = await wait(loadData(params, session));
    const quote = await wait(askQuote(session, modeOf({ ...state.get(), data })));
    if (quote.category.comp_id !== Number(params.tournamentId)) throw new Refusal('报名报价与赛事不匹配');
    if (data.tournament.comp_id !== params.tournamentId) throw new Refusal('赛事基础资料与报名项目不匹配');
    set({ data, quote });
  }

  /** By itself, or as the end of an action. What is on show stays there meanwhile, and takes no press. */
  async function load(current: Run) {
    set({ isLoading: true, loadError: '' });
    try {
      await fill(current);
    } catch (error) {
      if (current.counts()) showLoadError(error);
    }
  }

  /** Finds out whose page this is, and loads it unless it may stay as it stands. */
  async function verify(signedOut: string, mayStay = false) {
    const own = ++generation;
    set({ ...NO_DIALOG, busy: '' });
    let [session, loadError]: [RegistrationSession | null, string] = [null, signedOut];
    try {
      session = await readRegistrationSession(account, account.beginAccountSessionRead());
    } catch (error) {
      loadError = errorText(error, '身份核验失败');
    }
    if (generation !== own) return;

    away = null;
    if (!session || !isSameSession(session, heldSession)) set({ ...NO_PAGE, entry: NOTHING_ENTERED });
    heldSession = session;
    if (!session) set({ isLoading: false, loadError });
    else if (!mayStay || !state.get().quote) await run('', load);
  }

  async function openResult(current: Run, registration: ConfirmedPersonalRegistration) {
    set({ attempt: null, confirmTarget: null });
    const isUndone = registration.status === SIGNUP_STATUS.withdrawn || registration.payment.status === 'refunded';
    if (!isUndone) return open.success(registration);
    set({ notice: '原报名请求已确认撤回或退款，请重新核对报名状态后确认新报名。', entry: NOTHING_ENTERED });
    await load(current);
  }

  /** Asks what became of a stored request. Where the service knows of none, the same one may be sent again. */
  async function resume(current: Run, attempt: PersonalRegistrationAttempt) {
    const registration = await current.wait(attempts.resolve(current.session, attempt).catch(nullIfUnknown));
    if (registration) return openResult(current, registration);
    showAttempt(attempt);
    const { entry, data } = state.get();
    if (entry.hasAgreed && data) set({ confirmTarget: attempt });
    else set({ notice: '原请求结果尚未确认。请先加载报名资料并阅读、确认协议，再继续原请求。' });
  }

  async function prepare(current: Run) {
    const { session, wait } = current;
    set({ notice: '' });
    const stored = await wait(attempts.read(session, params.categoryId));
    if (stored) return resume(current, stored);

    const { attempt, entry } = state.get();
    // It was settled behind this page's back, while that was covered or in another tab.
    if (attempt) return load(current);
    if (!entry.hasAgreed) return set({ notice: '请先阅读并同意赛事报名规则与用户协议' });
    const quote = await wait(askQuote(session, modeOf(state.get())));
    set(quote.can_submit ? { quote, confirmTarget: quote } : { quote, notice: quote.reason || '当前不可报名' });
  }

  async function pay(current: Run, target: ConfirmTarget) {
    const { session, wait } = current;
    set({ notice: '', loadError: '' });
    const attempt = isAttempt(target) ? target : await wait(attempts.remember(session, target, params.tournamentId));
    showAttempt(attempt);
    const isAsShown =
      attempt.quote_version === target.quote_version &&
      attempt.amount_diamonds === target.amount_diamonds &&
      attempt.participation_mode === target.participation_mode;
    if (!isAsShown) throw new Refusal('已有原报名请求，请先核对原结果后继续');
    await openResult(current, await wait(attempts.submit(session, attempt)));
  }

  async function showPaymentFailure(error: unknown, { session, counts }: Run) {
    set({ confirmTarget: null });
    const attempt = await attempts.read(session, params.categoryId).catch(() => state.get().attempt);
    if (!counts()) return;
    const text = errorText(error, '报名结果尚未确认');
    showAttempt(attempt);
    set({ notice: isDefinitiveRejection(error) ? text : `${text}。请查询原请求，勿重复发起付款。` });
  }

  async function withdraw(current: Run, { signup_id, payment }: ConfirmedPersonalRegistration) {
    const { session, wait } = current;
    set({ notice: '' });
    const reply = await wait(request('withdraw', { signup_id, payment_id: payment.id }, session));
    const withdrawn = validatePersonalRegistration(reply, session, params.categoryId);
    const { entry, notice } = withdrawnPage(withdrawn);
    set({ entry });
    await load(current);
    const latest = state.get().quote?.latest_registration;
    const isEnteredAnew = latest && latest.status !== SIGNUP_STATUS.withdrawn;
    if (current.counts()) set({ withdrawTarget: null, notice: isEnteredAnew ? ENTERED_ANEW : notice });
  }

  async function showWithdrawalFailure(error: unknown, current: Run) {
    const { withdrawTarget } = state.get();
    await load(current);
    if (!current.counts()) return;
    const latest = state.get().quote?.latest_registration;
    // Only the reply was lost.
    const isWithdrawn = latest?.signup_id === withdrawTarget?.signup_id && latest?.status === SIGNUP_STATUS.withdrawn;
    if (isWithdrawn) return set({ withdrawTarget: null, ...withdrawnPage(latest) });
    const isEnteredAnew = latest?.payment && latest.payment.id !== withdrawTarget?.payment.id;
    const isOpen = isLostAnswer(error) && !state.get().quote;
    set({
      withdrawTarget: null,
      notice: isEnteredAnew ? ENTERED_ANEW : errorText(isOpen ? null : error, '撤回结果尚未确认，请刷新报名状态'),
    });
  }

  const isIdle = () => !away && !isLocked(state.get());

  return {
    get: state.get,
    subscribe: state.subscribe,

    /** Anywhere but in the rules and the agreement, the registration may have changed. */
    focus: () => {
      const mayStay = away === 'reading';
      away = 'elsewhere';
      return verify('请先登录后报名', mayStay);
    },

    blur: () => {
      away ??= 'elsewhere';
      generation += 1;
    },

    reloadPage: async () => {
      if (away) return;
      set({ notice: '' });
      await verify(heldSession ? '请先登录后报名' : '请返回页面重新登录后重试');
    },

    toggleAgreement: () => {
      if (isIdle()) enter({ hasAgreed: !state.get().entry.hasAgreed });
    },

    chooseMode: async (mode: ParticipationMode) => {
      if (!isIdle() || state.get().attempt || mode === modeOf(state.get())) return;
      const requote = async ({ session, wait }: Run) => {
        enter({ mode });
        set({ quote: null, loadError: '' });
        set({ quote: await wait(askQuote(session, mode)) });
      };
      await run('quote', requote, showLoadError);
    },

    prepareRegistration: async () => {
      if (!isIdle() || !(state.get().data || state.get().attempt)) return;
      await run('quote', prepare, (error) => set({ notice: errorText(error, '原报名结果尚未确认，请稍后重试') }));
    },

    confirmRegistration: async () => {
      const { confirmTarget, busy, entry } = state.get();
      if (busy || !confirmTarget || !entry.hasAgreed) return;
      await run('submit', (current) => pay(current, confirmTarget), showPaymentFailure);
    },

    openWithdraw: () => {
      if (isIdle()) set({ withdrawTarget: withdrawable(state.get().quote) });
    },

    withdrawRegistration: async () => {
      const { withdrawTarget, busy } = state.get();
      if (busy || !withdrawTarget) return;
      await run('withdraw', (current) => withdraw(current, withdrawTarget), showWithdrawalFailure);
    },

    cancelDialog: () => {
      if (!state.get().busy) set(NO_DIALOG);
    },

    openAgreement: (kind: Agreement) => {
      if (!isIdle()) return;
      away = 'reading';
      open.agreement(kind);
    },

    openDetail: () => {
      const latest = state.get().quote?.latest_registration;
      if (!isIdle() || !latest) return;
      away = 'elsewhere';
      open.detail(latest);
    },
  };
}

function nullIfUnknown(error: unknown): null {
  if (error instanceof ApiError && error.businessCode === PERSONAL_REGISTRATION_RESULT_UNKNOWN) return null;
  throw error;
}
