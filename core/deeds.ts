import { type AccountReadTicket, type AccountSessionGuard, accountSessionGuard } from './account/guard';
import { wasRefused } from './api/api-error';
import { withTimeLimit } from './async';
import { createEmitter } from './emitter';
import { AccountChanged, InDoubt, LoginRequired, Refusal, errorText, isLostAnswer } from './errors';
import { type Load, lastFailure, runningStep } from './loading/loader';
import type { Reminder } from './reminder';
import { secondTouch } from './second-touch';
import { createStore } from './store';

type Outcome<Result> =
  /** Without a result where only the reading afterwards told of the success. */
  | { is: 'done'; text: string; result?: Result }
  /**
   * `unknown`: an answer was lost, so it may have been carried out. Once told, its error is an `InDoubt`, unless what is
   * on show says that nothing came of it. After `refused` it surely was not.
   */
  | { is: 'refused' | 'unknown'; text: string; error: unknown };

/** `isSeen`: the screen is on show. Only then may anything be opened or left. */
export type End<Result = unknown> = Outcome<Result> & { isSeen: boolean };

/** What stands over the words of a failure: in doubt it may be none. A screen's own refusal needs no error. */
export const failureTitle = ({ error }: Pick<End, 'is'> & { error?: unknown }, title: string) =>
  error instanceof InDoubt ? '结果待确认' : title;

/** One thing that a user sets going and that changes something at the service. */
export type Deed<Result, Ready = unknown> = {
  /** What has to be there first, such as an upload. Its failure has changed nothing. */
  prepare?: () => Promise<Ready>;
  /** The one call that changes something. Only the user ever repeats it. */
  send: (ready: Ready) => Promise<Result>;
  /** Puts a success into what is on show; left out, that is read again. */
  take?: (result: Result) => void;
  /**
   * Whether the service holds just what this press sends. Asked after every reading that follows a no or a lost answer,
   * and before a press that comes after one. Look for what was sent, never for something new: that may be another's.
   * One that asks the service itself may fail, which is a reading lost. Left out, or undefined, where nothing tells,
   * and then only the user can.
   */
  isDone?: () => boolean | undefined | Promise<boolean | undefined>;
  /** The words for a success, if it needs any. */
  done?: (result?: Result) => string;
  /** For a failure without words of its own. */
  failed: string;
  /** Added to the failure's words where nothing tells what became of it: what may have, and what to do. */
  doubt?: string;
  /** Each press of two quick ones is meant, as at a stepper. */
  repeats?: boolean;
  /** Done twice it is what it is done once, so no doubt holds it up, and it leaves none. */
  isHarmless?: boolean;
};

type Ending<Result> = Omit<Deed<Result>, 'prepare' | 'send'>;

/** `isSeen`: what is on show was read after it. */
type Doubt = Pick<Ending<unknown>, 'isDone'> & { isSeen: boolean };

/** What a screen shows of all that its deeds may change: the loader that holds it, and how that is read again. */
export type OnShow = { get: () => Load<unknown>; readAgain: () => Promise<unknown> };

/** Uploads and requests end sooner by themselves; a module of the phone may never answer. */
const LONGEST_MS = 300_000;
const IN_DOUBT = '可能已经生效，请核对后再试';
const CUT_OFF = '上次操作没有等到结果';
const LOOK_FIRST = '上次操作的结果已更新，请核对后再操作';
const STILL_OPEN = '上次操作的结果尚未确认，请检查网络后重试';
const FREE = { running: null, end: null };

const news = createEmitter<{ unseenEnd: void }>();

/** A deed may have ended after its screen was left, so what is on show by now may be older than its end. */
export const onUnseenEnd = (listener: () => void) => news.on('unseenEnd', listener);
/** For what ends outside of a deed, such as a payment that is confirmed late. */
export const announceUnseenEnd = () => news.emit('unseenEnd', undefined);

type Options = {
  account?: Pick<AccountSessionGuard, 'beginAccountSessionRead'>;
  /** For what costs the user something: a doubt then outlives the app. */
  openReminder?: () => Promise<Reminder>;
};

const inDoubt = (text: string): Outcome<never> => ({ is: 'unknown', error: new InDoubt(text), text });

export type Deeds<Name extends string = string, Result = unknown> = ReturnType<typeof createDeeds<Name, Result>>;

/**
 * Carries out one deed at a time, for one account, and to its end: leaving the screen stops nothing. What is on show
 * is read again before anybody hears of the end, and any other screen that has taken its place as they do.
 *
 * | the answer | and the reading after it | what is told | the next press |
 * |---|---|---|---|
 * | a success | | the success | sends |
 * | a success | was lost | the success | reads, and stops once for the user to look |
 * | a no | | the no | sends |
 * | a no | shows it done, by an earlier press | the success | sends |
 * | was lost | shows it done | the success | sends |
 * | was lost | shows it undone | the failure | reads, and sends if it still isn't there |
 * | was lost | can't tell | that it may be done | sends: the user has been told to look |
 * | was lost | was lost too | that it may be done | reads, and stops once for the user to look unless it is undone |
 */
export function createDeeds<Name extends string = string, Result = unknown>(
  tellUnseen: (end: End) => void,
  { account = accountSessionGuard, openReminder }: Options = {},
) {
  const state = createStore<{ running: Name | null; end: End<Result> | null }>(FREE);
  let owner: AccountReadTicket = null;
  let screen: object | null = null;
  /** Of the screen that was seen last; null where nothing shows what a deed may change. */
  let onShow: () => OnShow | null = () => null;
  /** A deed that may be done although nobody was told, or is done although nobody could see it. */
  let doubt: Doubt | null = null;
  let reminder: Reminder | null = null;
  let isRecalling = false;

  /** The next account finds nothing of the one before, nor waits for it. */
  function meetAccount() {
    const now = account.beginAccountSessionRead();
    if (now === owner) return;
    owner = now;
    doubt = null;
    reminder = null;
    state.set(FREE);
    isRecalling = !!openReminder && now !== null;
    if (openReminder && now !== null) void recall(openReminder(), now);
  }

  /** What the app left open when it ended is a doubt like any other. */
  async function recall(opening: Promise<Reminder>, ticket: AccountReadTicket) {
    // A store that can't be read must not keep anybody from paying.
    const found = await opening.catch(() => null);
    if (owner !== ticket) return;
    isRecalling = false;
    reminder = found;
    if (!found?.left) return;
    doubt = { isSeen: false };
    state.set({ running: null, end: { ...inDoubt(`${CUT_OFF}，${found.left}`), isSeen: screen !== null } });
  }

  /** What has been told is over once nobody sees it; a doubt waits for the next screen. */
  const rest = (end: End<Result> | null) =>
    state.set({ running: null, end: screen || end?.is === 'unknown' ? end : null });

  function isFresh() {
    const load = onShow()?.get();
    return !load || (load.is === 'ready' && !runningStep(load) && !lastFailure(load));
  }

  // The loader tells of a failure.
  const readAgain = () =>
    onShow()
      ?.readAgain()
      .catch(() => {});

  /** What the service holds by now; null where what is on show, or the proof, could not be read. */
  async function look(isDone?: () => unknown): Promise<{ isShown?: unknown } | null> {
    await readAgain();
    const load = onShow()?.get();
    // Another load has taken the place of that reading, and has yet to come.
    if (load && runningStep(load)) await readAgain();
    try {
      return isFresh() ? { isShown: await isDone?.() } : null;
    } catch {
      return null;
    }
  }

  /** What a press ends in without sending anything; null where it may send. */
  async function clearUp<R>(earlier: Doubt, { isDone, done, isHarmless }: Ending<R>): Promise<Outcome<R> | null> {
    if (isHarmless) return null;
    const isSeen = earlier.isSeen || isFresh();
    let wasDone: boolean | undefined;
    if (!isSeen || isDone || earlier.isDone) {
      const found = await look(async () => {
        wasDone = await earlier.isDone?.();
        return isDone?.();
      });
      if (!found) return inDoubt(STILL_OPEN);
      if (found.isShown) {
        doubt = null;
        return { is: 'done', text: done?.() ?? '' };
      }
    }
    doubt = null;
    // Without a proof it counts whether the user could look.
    return (wasDone ?? !isSeen) ? { is: 'refused', error: new Refusal(LOOK_FIRST), text: LOOK_FIRST } : null;
  }

  async function carryOut<R, Ready>(
    deed: Deed<R, Ready>,
    isSame: () => boolean,
    note: Reminder | null,
  ): Promise<Outcome<R>> {
    const inTime = <T>(work: Promise<T>) => withTimeLimit(work, LONGEST_MS, new Error('The time is up'));
    let isSent = false;
    try {
      const ready = (deed.prepare && (await inTime(deed.prepare()))) as Ready;
      await note?.write(deed.doubt ?? IN_DOUBT);
      if (!isSame()) throw new AccountChanged();
      isSent = true;
      return { is: 'done', result: await inTime(deed.send(ready)), text: '' };
    } catch (error) {
      const isUnknown = isSent && isLostAnswer(error);
      return { is: isUnknown ? 'unknown' : 'refused', error, text: errorText(error, deed.failed) };
    }
  }

  async function settle<R>(
    outcome: Outcome<R>,
    { take, isDone, done, doubt: words = IN_DOUBT, isHarmless }: Ending<R>,
  ): Promise<Outcome<R>> {
    const leaveInDoubt = (left: Doubt) => {
      if (!isHarmless) doubt = left;
    };
    if (outcome.is === 'done') {
      if (take) take(outcome.result as R);
      else if (!(await look())) leaveInDoubt({ isSeen: false });
      return { ...outcome, text: done?.(outcome.result) ?? '' };
    }
    // The client's own refusal has changed nothing. After one by the service an earlier press may have done it.
    if (outcome.is === 'refused' && !wasRefused(outcome.error)) return outcome;
    // The reading would be refused too, and what is on show might make way for that.
    if (outcome.error instanceof LoginRequired) return outcome;
    const found = await look(isDone);
    if (found?.isShown) return { is: 'done', text: done?.() ?? '' };
    if (outcome.is === 'refused') return outcome;
    leaveInDoubt({ isDone, isSeen: found !== null });
    if (found?.isShown === false) return outcome;
    return inDoubt(`${outcome.text}，${words}`);
  }

  return {
    /** The next account finds it free from its first look on. */
    get: () => (account.beginAccountSessionRead() === owner ? state.get() : FREE),
    subscribe: state.subscribe,

    /** Null where there is nothing to tell: the press came too soon, or the account has changed since. */
    run: async <R extends Result, Ready>(name: Name, deed: Deed<R, Ready>): Promise<End<R> | null> => {
      meetAccount();
      if (state.get().running !== null || isRecalling) return null;
      const ticket = owner;
      const note = deed.isHarmless ? null : reminder;
      const isSame = () => account.beginAccountSessionRead() === ticket;
      state.set({ running: name, end: null });
      const tapped = deed.repeats ? null : secondTouch();

      let end: End<R> | null = null;
      try {
        // A press sends in the same moment, unless there is something to clear up.
        let outcome = doubt && (await clearUp(doubt, deed));
        if (!outcome && isSame()) {
          outcome = await carryOut(deed, isSame, note);
          if (isSame()) outcome = await settle(outcome, deed);
        }
        if (outcome && outcome.is !== 'unknown') await note?.clear();
        await tapped;
        if (outcome && isSame()) end = { ...outcome, isSeen: screen !== null };
      } finally {
        if (isSame()) rest(end);
        else meetAccount();
      }
      if (end && !end.isSeen) {
        if (end.is !== 'refused') announceUnseenEnd();
        tellUnseen(end);
      }
      return end;
    },

    /** For as long as a screen is seen; returns the end of that. */
    attend: (shown: () => OnShow | null) => {
      meetAccount();
      const own = {};
      screen = own;
      onShow = shown;
      const endNews = onUnseenEnd(() => void readAgain());
      return () => {
        endNews();
        if (screen !== own) return;
        screen = null;
        if (state.get().running === null) rest(state.get().end);
      };
    },

    /** Only for a deed that opens something over the screen: all others go on without one. */
    isSeen: () => screen !== null,

    /** The last end has been shown. */
    forget: () => {
      const { running, end } = state.get();
      if (running !== null) return;
      if (end?.is === 'unknown') void reminder?.clear();
      state.set(FREE);
    },
  };
}
