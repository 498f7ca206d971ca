import { type End, createDeeds } from '@/core/deeds';
import { Refusal, errorText, isLostAnswer } from '@/core/errors';
import { type Load, type LoadAccount, createLoader, lastFailure } from '@/core/loading/loader';
import { type KeyedStorage, safeKeyPart } from '@/core/platform/keyed-storage';
import { serviceClock } from '@/core/realtime/service-clock';
import { createStore, updaterOf } from '@/core/store';
import { createStoredAttempt } from '@/core/stored-attempt';
import { beijingDateText } from '@/core/time';

import type * as api from '../api';
import { canClearNetbarPendingRequest, isNetbarVersionChanged, parsePendingNetbarDraw } from '../lottery-rules';
import type {
  NetbarCheckin,
  NetbarDrawRecordPage,
  NetbarDrawResult,
  NetbarLotteryPool,
  NetbarPoints,
  PendingNetbarDraw,
} from '../records';
import type { NetbarDrawFrame, NetbarDrawMotion, startNetbarDrawMotion } from './draw-motion';

export const UNREADABLE = '暂时无法读取网吧抽奖信息，请重试。';
const UNDECIDED = '结果暂未确定，请点击重试原抽奖请求';
export const PARTLY_LOADED = '部分数据读取失败，请刷新';

export type LotterySubject = { venueId: number | null; accountKey: string; recordsOnly: boolean; recordsMode: string };

export type LotteryMeans = {
  calls: Pick<
    typeof api,
    'getNetbarPool' | 'getNetbarPoints' | 'getNetbarDrawRecords' | 'checkinNetbar' | 'drawNetbar'
  >;
  storage: KeyedStorage;
  account: LoadAccount;
  newRequestId: () => string;
  startMotion: typeof startNetbarDrawMotion;
  toast: (toast: { message: string; type: 'success' | 'error' }) => void;
  tellFailure: (error: unknown, fallback: string) => void;
  promptLoginFor: (error: unknown) => unknown;
};

/** Each is null where its own call failed; the first failure is kept. */
type Loaded = {
  pool: NetbarLotteryPool | null;
  points: NetbarPoints | null;
  records: NetbarDrawRecordPage | null;
  failure?: unknown;
  /** The points alone tell of a check-in. */
  pointsFailure?: unknown;
};

export type LotteryState = {
  /** One at a time: a check-in, a draw, a further page of records. */
  isBusy: boolean;
  /** No draw begins before the store has told whether one is pending. */
  isRestored: boolean;
  /** Why it could not tell. */
  unreadable: string;
  /** The pool as it was when the player was asked. */
  confirming: NetbarLotteryPool | null;
  pending: PendingNetbarDraw | null;
  /** The pool that was confirmed, from the first frame until the result is closed. */
  drawnPool: NetbarLotteryPool | null;
  /** `recovered`: of a request that was sent before. */
  result: (NetbarDrawResult & { recovered: boolean }) | null;
};

const AT_START: LotteryState = {
  isBusy: false,
  isRestored: false,
  unreadable: '',
  confirming: null,
  pending: null,
  drawnPool: null,
  result: null,
};

type Guard = () => boolean;

const dayNow = () => beijingDateText(new Date(serviceClock.now()));

const valueOf = <T>(answer: PromiseSettledResult<T>) => (answer.status === 'fulfilled' ? answer.value : null);
const failureOf = (answer: PromiseSettledResult<unknown>): unknown =>
  answer.status === 'rejected' ? answer.reason : undefined;

/** What a call has failed to bring stays as it was. */
const keepHeld = (next: Loaded, held: Loaded): Loaded => ({
  ...next,
  pool: next.pool ?? held.pool,
  points: next.points ?? held.points,
  records: next.records ?? held.records,
});

/** Without a reply the points tell no more than that. */
function doneText(reply?: NetbarCheckin): string {
  if (!reply) return '今天已在本网吧签到';
  return reply.duplicate ? '今天已在本网吧签到，未重复发分' : `签到成功，获得${reply.points}积分`;
}

export type Lottery = ReturnType<typeof createLottery>;

/**
 * Check-in, draw and records of one account at one venue. A draw costs points, so its request is stored before it
 * is sent, and stays there until its result is on show or the service has refused it for good.
 */
export function createLottery(subject: LotterySubject, means: LotteryMeans) {
  const { venueId, accountKey, recordsOnly, recordsMode } = subject;
  const { calls, account } = means;
  const key = `netbar_draw_pending_${safeKeyPart(accountKey)}_${venueId}`;
  const stored = createStoredAttempt(means.storage, key, (text) => parsePendingNetbarDraw(text, venueId));

  const state = createStore(AT_START);
  /** Apart from the rest, so that a frame draws only the grid. */
  const frame = createStore<NetbarDrawFrame | null>(null);
  const loader = createLoader<Loaded>(account);
  let generation = 0;
  let motion: NetbarDrawMotion | undefined;
  let isMotionReduced = true;
  let leave = () => {};
  /** On which the points were read, in the service's zone: a check-in counts until its end. */
  let day = '';

  const change = updaterOf(state);
  const tell = ({ is, text }: End) => means.toast({ message: text, type: is === 'done' ? 'success' : 'error' });
  /** Away from the panel a failure must say of what. */
  const tellUnseen = (end: End) => tell(end.is === 'done' ? end : { ...end, text: `签到：${end.text}` });
  const checkins = createDeeds<'checkin'>(tellUnseen, { account });
  const complain = (message: string) => means.toast({ message, type: 'error' });

  function loaded(): Partial<Loaded> {
    const load = loader.get();
    return load.is === 'ready' ? load.data : {};
  }

  /** Asked after every wait: once the panel has stopped or the account has changed, nothing more may happen. */
  function takeGuard(): Guard {
    const own = generation;
    const ticket = account.beginAccountSessionRead();
    return () => own === generation && account.isAccountSessionReadCurrent(ticket);
  }

  async function whileBusy(work: (isCurrent: Guard) => Promise<void>) {
    if (state.get().isBusy) return;
    change({ isBusy: true });
    const isCurrent = takeGuard();
    await work(isCurrent);
    if (isCurrent()) change({ isBusy: false });
  }

  /** A success without a page must not tell a winner that there are no prizes, or no more. */
  async function askRecords(page: number) {
    const records = await calls.getNetbarDrawRecords(venueId, page, recordsMode);
    if (!records) throw new Refusal(PARTLY_LOADED);
    return records;
  }

  function load(step: 'first' | 'refresh' = 'refresh') {
    const today = dayNow();
    const isCurrent = takeGuard();
    const hasLottery = !recordsOnly && venueId !== null;
    async function ask(signal: AbortSignal): Promise<Loaded> {
      const [pool, points, records] = await Promise.allSettled([
        hasLottery ? calls.getNetbarPool(venueId) : null,
        hasLottery ? calls.getNetbarPoints(venueId) : null,
        askRecords(1),
      ]);
      if (points.status === 'fulfilled') day = today;
      const failure = [pool, points, records].map(failureOf).find(Boolean);
      if (failure && !signal.aborted && isCurrent()) means.promptLoginFor(failure);
      return {
        pool: valueOf(pool),
        points: valueOf(points),
        records: valueOf(records),
        failure,
        pointsFailure: failureOf(points),
      };
    }
    return loader.load(step, ask, step === 'first' ? { drop: 'now' } : { join: keepHeld });
  }

  async function restore() {
    const isCurrent = takeGuard();
    try {
      const pending = await stored.read();
      if (isCurrent()) change({ pending, isRestored: true });
    } catch (error) {
      if (isCurrent()) change({ unreadable: errorText(error, '抽奖请求恢复失败，暂不可抽奖') });
    }
  }

  function pointsOnShow(): Load<unknown> {
    const now = loader.get();
    const error = now.is === 'ready' && now.data.pointsFailure;
    return error ? { is: 'failed', step: 'refresh', error } : now;
  }

  function stop() {
    generation += 1;
    motion?.cancel();
    loader.stop();
    leave();
  }

  function start() {
    stop();
    leave = checkins.attend(() => ({ get: pointsOnShow, readAgain: load }));
    state.set(AT_START);
    frame.set(null);
    void restore();
    void load('first');
  }

  function clearMotion() {
    change({ drawnPool: null });
    frame.set(null);
  }

  /** Stores a new request and sets the highlight running. */
  async function begin(venue_id: number, pool: NetbarLotteryPool, isCurrent: Guard) {
    const request = { venue_id, request_id: means.newRequestId(), expected_version: pool.expected_version };
    await stored.save(request, UNREADABLE);
    if (!isCurrent()) return;
    change({ pending: request, drawnPool: pool });
    const isReducedMotion = () => isMotionReduced;
    motion = means.startMotion({ prizes: pool.prizes, onFrame: frame.set, isCurrent, isReducedMotion });
  }

  async function send(request: PendingNetbarDraw, isRetry: boolean, isCurrent: Guard) {
    const result = await calls.drawNetbar(request);
    if (!isCurrent()) return;
    // A success that names no outcome may have been charged all the same.
    if (result.outcome !== 'thanks' && !(result.outcome === 'won' && result.prize)) throw new Refusal(UNDECIDED);
    if (motion && !(await motion.finish(result))) return;
    if (!isCurrent()) return;

    const isCleared = await stored.clear(request);
    if (!isCurrent()) return;
    if (!isCleared) complain('结果已确认，原请求暂未清理。请重试原请求，不会重复扣积分。');
    const recovered = isRetry || result.duplicate;
    change({ pending: isCleared ? null : request, confirming: null, result: { ...result, recovered } });
    await load();
  }

  async function tellOfFailedDraw(error: unknown, isCurrent: Guard) {
    motion?.cancel();
    clearMotion();
    const { pending } = state.get();
    if (pending && canClearNetbarPendingRequest('draw', error)) {
      const isCleared = await stored.clear(pending);
      if (!isCurrent()) return;
      if (!isCleared) return complain('无法清理抽奖请求，请使用原请求重试');
      change({ pending: null, confirming: null });
      await load();
      if (!isCurrent()) return;
    }
    if (isNetbarVersionChanged(error)) complain('奖池或规则已变化，本次未扣积分。请查看最新概率后重新确认。');
    else if (pending && isLostAnswer(error)) {
      complain(`${errorText(error, '抽奖中断')}，可能已扣积分，请点击重试原抽奖请求`);
      void load();
    } else means.tellFailure(error, UNDECIDED);
  }

  return {
    state,
    frame,
    loader,
    checkins,
    start,
    /** What was on its way stays in the store, for the next visit. */
    stop,

    /** The page has come to the front again, perhaps on another day. */
    wake: () => {
      if (!recordsOnly && day !== dayNow()) void load();
    },

    retry: () => {
      const { isBusy, isRestored } = state.get();
      if (isBusy) return;
      if (!isRestored) return start();
      change({ confirming: null });
      void load();
    },

    checkIn: async () => {
      const { pool, points } = loaded();
      if (venueId === null || pool?.venue_status !== 'active' || points?.today_venue_id) return;
      await whileBusy(async () => {
        const end = await checkins.run('checkin', {
          send: () => calls.checkinNetbar(venueId),
          isDone: () => loaded().points?.today_venue_id === venueId,
          done: doneText,
          failed: '签到失败，请重试',
        });
        if (!end?.isSeen) return;
        if (end.is === 'done') tell(end);
        else means.tellFailure(end.error, end.text);
      });
    },

    askToDraw: () => change({ confirming: loaded().pool ?? null }),

    cancelDraw: () => {
      if (!state.get().isBusy) change({ confirming: null });
    },

    /** Sends the pending request again, or else a new one for the pool that was confirmed. */
    draw: async () => {
      const { isRestored, pending: earlier, confirming } = state.get();
      if (venueId === null || !isRestored || !(earlier || confirming)) return;
      await whileBusy(async (isCurrent) => {
        motion = undefined;
        clearMotion();
        try {
          // Another window may have stored one since: a new one in its place would lose a paid result.
          const found = earlier ?? (await stored.read());
          if (!isCurrent()) return;
          if (found) change({ pending: found });
          else if (confirming) await begin(venueId, confirming, isCurrent);
          const { pending } = state.get();
          if (pending && isCurrent()) await send(pending, found !== null, isCurrent);
        } catch (error) {
          if (isCurrent()) await tellOfFailedDraw(error, isCurrent);
        }
      });
    },

    closeResult: () => {
      change({ result: null });
      clearMotion();
    },

    loadMoreRecords: async () => {
      const { records: held } = loaded();
      if (!held || loader.busy) return;
      await whileBusy(async (isCurrent) => {
        const ask = async (): Promise<Loaded> => {
          const next = await askRecords(held.page + 1);
          return { pool: null, points: null, records: { ...next, items: [...held.items, ...next.items] } };
        };
        await loader.more(ask, ({ records }, rest) => ({ ...rest, records }));
        const failed = lastFailure(loader.get());
        if (failed && isCurrent()) means.promptLoginFor(failed.error);
      });
    },

    setMotionReduced: (isReduced: boolean) => {
      isMotionReduced = isReduced;
      if (isReduced) motion?.skip();
    },
  };
}
