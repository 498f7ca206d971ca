import { type AccountReadTicket, type AccountSessionGuard, accountSessionGuard } from './account/guard';
import { wasRefused } from './api/api-error';
import { withTimeLimit } from './async';
import { AccountChanged, Refusal, errorText } from './errors';
import { type Load, lastFailure, runningStep } from './loading/loader';
import { secondTouch } from './second-touch';
import { createStore } from './store';

type Outcome<Result> =
  /** Without a result where only the reading afterwards told of the success. */
  | { is: 'done'; text: string; result?: Result }
  /** `unknown`: the answer was lost, so it may have been carried out. After `refused` it surely was not. */
  | { is: 'refused' | 'unknown'; text: string; error: unknown };

/** `isSeen`: the screen is on show. Only then may anything be opened or left. */
export type End<Result = unknown> = Outcome<Result> & { isSeen: boolean };

/** One thing that a user sets going and that changes something at the service. */
export type Deed<Result, Ready = unknown> = {
  /** What has to be there first, such as an upload. Its failure has changed nothing. */
  prepare?: () => Promise<Ready>;
  /** The one call that changes something. Only the user ever repeats it. */
  send: (ready: Ready) => Promise<Result>;
  /** Puts a success into what is on show; left out, that is read again. */
  take?: (result: Result) => void;
  /** After a lost answer: whether what was read again shows it done. Ask the loader, not what was drawn at the press. */
  isDone?: () => boolean;
  /** The words for a success, if it needs any. */
  done?: (result?: Result) => string;
  /** For a failure without words of its own. */
  failed: string;
  /** Each press of two quick ones is meant, as at a stepper. */
  repeats?: boolean;
};

/** What a screen shows of all that its deeds may change: the loader that holds it, and how that is read again. */
export type OnShow = { get: () => Load<unknown>; readAgain: () => Promise<unknown> };

/** Uploads and requests end sooner by themselves; a module of the phone may never answer. */
const LONGEST_MS = 300_000;
const LOOK_FIRST = '上次操作的结果已更新，请核对后再操作';
const STILL_OPEN = '上次操作的结果尚未确认，请检查网络后重试';
const FREE = { running: null, end: null };

export type Deeds<Name extends string = string, Result = unknown> = ReturnType<typeof createDeeds<Name, Result>>;

/**
 * Carries out one deed at a time, for one account, and to its end: leaving the screen stops nothing. What is on show
 * is read again before anybody hears of the end. A lost answer mostly takes that reading with it: until another has
 * come, a press reads, and sends nothing.
 */
export function createDeeds<Name extends string = string, Result = unknown>(
  tellUnseen: (end: End) => void,
  account: Pick<AccountSessionGuard, 'beginAccountSessionRead'> = accountSessionGuard,
) {
  const state = createStore<{ running: Name | null; end: End<Result> | null }>(FREE);
  let owner: AccountReadTicket = null;
  let screen: object | null = null;
  /** Of the screen that was seen last; null where nothing shows what a deed may change. */
  let onShow: () => OnShow | null = () => null;
  /** The reading after the last deed has failed. */
  let isStale = false;

  /** The next account finds nothing of the one before, nor waits for it. */
  function meetAccount() {
    const now = account.beginAccountSessionRead();
    if (now === owner) return;
    owner = now;
    isStale = false;
    state.set(FREE);
  }

  /** What has been told is over once nobody sees it; a doubt waits for the next screen. */
  const rest = (end: End<Result> | null) =>
    state.set({ running: null, end: screen || end?.is === 'unknown' ? end : null });

  function isFresh() {
    const load = onShow()?.get();
    return !load || (load.is === 'ready' && !runningStep(load) && !lastFailure(load));
  }

  async function look() {
    const reading = onShow()?.readAgain();
    // The loader tells of a failure.
    await reading?.catch(() => {});
    isStale = !isFresh();
    return !isStale;
  }

  async function lookFirst(): Promise<Outcome<never>> {
    const error = new Refusal((await look()) ? LOOK_FIRST : STILL_OPEN);
    return { is: 'refused', error, text: error.message };
  }

  async function carryOut<R, Ready>(deed: Deed<R, Ready>, isSame: () => boolean): Promise<Outcome<R>> {
    const inTime = <T>(work: Promise<T>) => withTimeLimit(work, LONGEST_MS, new Error('The time is up'));
    let isSent = false;
    try {
      const ready = (deed.prepare && (await inTime(deed.prepare()))) as Ready;
      if (!isSame()) throw new AccountChanged();
      isSent = true;
      return { is: 'done', result: await inTime(deed.send(ready)), text: '' };
    } catch (error) {
      const isUnknown = isSent && !(error instanceof Refusal || wasRefused(error));
      return { is: isUnknown ? 'unknown' : 'refused', error, text: errorText(error, deed.failed) };
    }
  }

  type Ending<R> = Pick<Deed<R>, 'take' | 'isDone' | 'done'>;
  async function settle<R>(outcome: Outcome<R>, { take, isDone, done }: Ending<R>): Promise<Outcome<R>> {
    // The client's own refusal has changed nothing; one by the service often tells that somebody else has.
    if (outcome.is === 'refused' && !wasRefused(outcome.error)) return outcome;
    if (outcome.is === 'done') {
      if (take) take(outcome.result as R);
      else await look();
      return { ...outcome, text: done?.(outcome.result) ?? '' };
    }
    let isRead = await look();
    if (outcome.is === 'refused') return outcome;
    // Another load has taken the place of that reading, and has yet to come.
    const load = onShow()?.get();
    if (load && runningStep(load)) isRead = await look();
    return isRead && isDone?.() ? { is: 'done', text: done?.() ?? '' } : outcome;
  }

  return {
    /** The next account finds it free from its first look on. */
    get: () => (account.beginAccountSessionRead() === owner ? state.get() : FREE),
    subscribe: state.subscribe,

    /** Null where there is nothing to tell: the press came too soon, or the account has changed since. */
    run: async <R extends Result, Ready>(name: Name, deed: Deed<R, Ready>): Promise<End<R> | null> => {
      meetAccount();
      if (state.get().running !== null) return null;
      const ticket = owner;
      const isSame = () => account.beginAccountSessionRead() === ticket;
      state.set({ running: name, end: null });
      const tapped = deed.repeats ? null : secondTouch();

      let end: End<R> | null = null;
      try {
        let outcome: Outcome<R> = await (isStale && !isFresh() ? lookFirst() : carryOut(deed, isSame));
        if (isSame()) outcome = await settle(outcome, deed);
        await tapped;
        if (isSame()) end = { ...outcome, isSeen: screen !== null };
      } finally {
        if (isSame()) rest(end);
        else meetAccount();
      }
      if (end && !end.isSeen) tellUnseen(end);
      return end;
    },

    /** For as long as a screen is seen; returns the end of that. */
    attend: (shown: () => OnShow | null) => {
      meetAccount();
      const own = {};
      screen = own;
      onShow = shown;
      return () => {
        if (screen !== own) return;
        screen = null;
        if (state.get().running === null) rest(state.get().end);
      };
    },

    /** Only for a deed that opens something over the screen: all others go on without one. */
    isSeen: () => screen !== null,

    /** The last end has been shown. */
    forget: () => {
      if (state.get().running === null) state.set(FREE);
    },
  };
}
