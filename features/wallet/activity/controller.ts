import type { AccountReadTicket } from '@/core/account/guard';
import type { NumberOrText } from '@/core/api/envelope';
import { errorText } from '@/core/errors';
import { createStore, updaterOf } from '@/core/store';

import { platformActivityReason, platformWheelStop } from './builders';
import { PLATFORM_ACTIVITY_LAYOUT, type PlatformActivityMode } from './constants';
import { AlreadyAcknowledged, type DrawMeans, type PlatformDrawRequests } from './draw-requests';
import { type PlatformDrawResult, type PlatformLotteryPrize, visiblePlatformPrizes } from './prizes';
import {
  type PendingPlatformDraw,
  type PlatformActivityData,
  type PlatformCheckinResult,
  platformBusinessDate,
  validatePlatformCheckinResult,
  validatePlatformStatuses,
} from './records';

export type PlatformActivityDialog =
  | { kind: 'checkin'; result: PlatformCheckinResult }
  /** With the prizes that the wheel stopped on: a reload must not move the sectors under the pointer. */
  | { kind: 'draw'; result: PlatformDrawResult; userId: NumberOrText; prizes: PlatformLotteryPrize[] }
  | { kind: 'error'; title: string; message: string };

type State = {
  data: PlatformActivityData | null;
  /** Until the first load for this account has ended. */
  loading: boolean;
  refreshing: boolean;
  error: string;
  pending: PendingPlatformDraw | null;
  /** Why the stored draw could not be read or acknowledged. */
  pendingError: string;
  busy: boolean;
  dialog: PlatformActivityDialog | null;
  now: number;
};

export type ActivityMeans = Pick<DrawMeans, 'account' | 'now'> & {
  calls: Record<'getPlatformCheckinStatus' | 'getPlatformLotteryStatus' | 'checkinPlatform', () => Promise<unknown>>;
  draws: PlatformDrawRequests;
  wheel: {
    /** Settles when the wheel has arrived or was stopped. */
    spinTo: (angle: number) => Promise<void>;
    setTo: (angle: number) => void;
    stop: () => void;
  };
  /** Tells whether the failure asked for a login, and so has been answered. */
  promptLoginFor: (error: unknown) => boolean;
};

const NO_PENDING = { pending: null, pendingError: '' };

/** What one check-in or lottery page shows and does, between its `focus` and its `blur`. */
export function createPlatformActivity(mode: PlatformActivityMode, means: ActivityMeans) {
  const { calls, draws, wheel, account, now } = means;
  const state = createStore<State>({
    ...NO_PENDING,
    data: null,
    loading: true,
    refreshing: false,
    error: '',
    busy: false,
    dialog: null,
    now: now(),
  });
  const update = updaterOf(state);

  let isFocused = false;
  let isInFlight = false;
  let isMotionReduced = true;
  let newestLoad = 0;
  let loadedFor: AccountReadTicket = null;
  let restingAngle = 0;
  let timer: ReturnType<typeof setInterval> | undefined;

  /** Gives the test of whether what begins now may still be shown later. */
  function beginWork() {
    const ticket = account.beginAccountSessionRead();
    return () => isFocused && account.isAccountSessionReadCurrent(ticket);
  }

  async function loadData(): Promise<PlatformActivityData> {
    const [checkin, lottery] = await Promise.all([calls.getPlatformCheckinStatus(), calls.getPlatformLotteryStatus()]);
    const statuses = validatePlatformStatuses(checkin, lottery, true);
    return { ...statuses, prizes: visiblePlatformPrizes(statuses.lottery.prizes) };
  }

  const loadPending = () =>
    draws.readPendingPlatformDraw().then(
      (pending) => ({ ...NO_PENDING, pending }),
      (error: unknown) => ({ ...NO_PENDING, pendingError: errorText(error, '无法读取上次抽奖记录，请稍后重试') }),
    );

  /** Null where the load failed or was dropped. */
  async function reload(silent = false): Promise<PlatformActivityData | null> {
    const load = ++newestLoad;
    const isWanted = beginWork();
    if (!silent) update({ refreshing: true });
    try {
      const data = await loadData();
      const stored = mode === 'lottery' ? await loadPending() : NO_PENDING;
      if (load !== newestLoad || !isWanted()) return null;
      loadedFor = account.beginAccountSessionRead();
      update({ ...stored, data, error: '', now: now() });
      return data;
    } catch (error) {
      if (load !== newestLoad || !isWanted()) return null;
      if (means.promptLoginFor(error)) update({ data: null });
      update({ error: errorText(error, '活动加载失败，请重试') });
      return null;
    } finally {
      if (load === newestLoad && isFocused) update({ loading: false, refreshing: false });
    }
  }

  /** One at a time, with the flag taken in the press. Undefined where another was running. */
  async function operate<T>(work: (isWanted: () => boolean) => Promise<T>): Promise<T | undefined> {
    if (isInFlight) return undefined;
    isInFlight = true;
    update({ busy: true });
    try {
      return await work(beginWork());
    } finally {
      isInFlight = false;
      if (isFocused) update({ busy: false });
    }
  }

  /** A failure may hide a success, so the page reads the service's state again after either. */
  const submit = (
    failure: { title: string; advice: string },
    send: (isWanted: () => boolean) => Promise<PlatformActivityDialog | null>,
  ) =>
    operate(async (isWanted) => {
      try {
        const dialog = await send(isWanted);
        if (!isWanted()) return;
        update({ dialog });
      } catch (error) {
        if (!isWanted()) return;
        if (means.promptLoginFor(error)) return;
        const message = `${errorText(error, '请求失败')}。${failure.advice}`;
        update({ dialog: { kind: 'error', title: failure.title, message } });
      }
      await reload(true);
    });

  const submitCheckin = () =>
    submit({ title: '签到结果待确认', advice: '请刷新今日状态后重试。' }, async () => ({
      kind: 'checkin',
      result: validatePlatformCheckinResult(await calls.checkinPlatform(), true),
    }));

  const sendDraw = () =>
    submit({ title: '抽奖结果待确认', advice: '请点击“确认上次结果”，继续确认同一次抽奖。' }, async (isWanted) => {
      const { result, userId } = await draws.confirmPlatformDraw(state.get().data?.lottery.business_date);
      if (!isWanted()) return null;
      const prizes = state.get().data?.prizes ?? [];
      const stop = platformWheelStop(prizes, result.prize_id, restingAngle);
      if (stop !== null) {
        if (!isMotionReduced) await wheel.spinTo(stop);
        if (!isWanted()) return null;
        restingAngle = stop;
        wheel.setTo(stop);
      }
      return { kind: 'draw', result, userId, prizes };
    });

  const allowsDraw = ({ lottery, prizes }: PlatformActivityData) =>
    lottery.pool_available &&
    prizes.length > 0 &&
    lottery.quota > 0 &&
    !platformActivityReason(lottery.activity, now());

  /**
   * A new draw is stored before it is sent, and one that never reached the service would pause the wheel from the next
   * day on. So the service is asked first whether it allows one.
   */
  async function submitDraw() {
    if (!state.get().pending) {
      const data = await operate(() => reload(true));
      if (!data || !allowsDraw(data)) return;
    }
    await sendDraw();
  }

  /** Closing a draw's result is what acknowledges it. False where the dialog stays open. */
  async function close(): Promise<boolean> {
    if (isInFlight) return false;
    const { dialog } = state.get();
    if (dialog?.kind !== 'draw') {
      update({ dialog: null });
      return true;
    }
    const hasClosed = await operate(async (isWanted) => {
      try {
        await draws.acknowledgePlatformDraw(dialog.result, dialog.userId);
      } catch (error) {
        // No further press could bring a record back that has gone, and the dialog has no other way out.
        if (!(error instanceof AlreadyAcknowledged)) {
          if (isWanted()) update({ pendingError: errorText(error, '结果确认未完成，请稍后重试') });
          return false;
        }
      }
      if (!isWanted()) return false;
      update({ dialog: null, pending: null });
      return true;
    });
    return hasClosed === true;
  }

  /** True once it has closed: whoever goes on from there need not wait for the reload. */
  async function closeDialog(): Promise<boolean> {
    const isDraw = state.get().dialog?.kind === 'draw';
    const hasClosed = await close();
    if (hasClosed && isDraw) void reload(true);
    return hasClosed;
  }

  async function drawAgain(): Promise<void> {
    if (await close()) await submitDraw();
  }

  /** An operation that runs reloads at its end anyway. */
  function reloadIfIdle() {
    if (!isInFlight) void reload(true);
  }

  function tick() {
    update({ now: now() });
    const { data } = state.get();
    if (data && data.checkin.business_date !== platformBusinessDate(now())) reloadIfIdle();
  }

  function focus() {
    isFocused = true;
    const isSameAccount = account.isAccountSessionReadCurrent(loadedFor);
    update({ busy: isInFlight, dialog: null, ...(!isSameAccount && { ...NO_PENDING, data: null, loading: true }) });
    void reload();
    timer = setInterval(tick, PLATFORM_ACTIVITY_LAYOUT.refreshMs);
  }

  function blur() {
    isFocused = false;
    newestLoad += 1;
    wheel.stop();
    clearInterval(timer);
  }

  function setMotionReduced(isReduced: boolean) {
    isMotionReduced = isReduced;
  }

  return {
    state,
    reload,
    submitCheckin,
    submitDraw,
    closeDialog,
    drawAgain,
    focus,
    blur,
    reloadIfIdle,
    setMotionReduced,
  };
}
