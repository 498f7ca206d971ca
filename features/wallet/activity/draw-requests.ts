/*
 * Carries a lottery draw from a stored record to a result that the user has closed. Confirming
 * asks the service what became of the stored request id and sends a draw only where no result is
 * found; acknowledging removes the record, so that the next confirmation starts with a new id.
 * Both begin in `lotteryContext`, which ties the call to one account session and one storage key,
 * and both check that session again before they send or remove.
 */
import type { AccountSessionGuard } from '@/core/account/guard';
import type { SessionRecord } from '@/core/account/session';
import { ApiError } from '@/core/api/api-error';
import type { NumberOrText } from '@/core/api/envelope';
import { getApiBaseUrl } from '@/core/api/environment';
import { AccountChanged, LoginRequired, Refusal } from '@/core/errors';
import type { KeyedStorage } from '@/core/platform/keyed-storage';

import { PLATFORM_ACTIVITY_RESULT_NOT_FOUND, type drawPlatformLottery, type getPlatformLotteryResult } from '../api';
import { type PlatformDrawResult, validatePlatformDrawResult } from './prizes';
import { type PendingPlatformDraw, parsePlatformPendingDraw, platformBusinessDate } from './records';

export type DrawMeans = {
  calls: { drawPlatformLottery: typeof drawPlatformLottery; getPlatformLotteryResult: typeof getPlatformLotteryResult };
  account: Pick<AccountSessionGuard, 'beginAccountSessionRead' | 'isAccountSessionReadCurrent'>;
  readSession: () => Promise<Pick<SessionRecord, 'loginToken' | 'userId'> | null>;
  storage: KeyedStorage;
  newRequestId: () => string;
  now: () => number;
};

/** Another tab of the browser has closed the same result. */
export class AlreadyAcknowledged extends Refusal {
  constructor() {
    super('抽奖记录已变化，请重新进入');
  }
}

/**
 * The query and a resend take the version from the record, so a request id keeps the version it
 * was stored with.
 */
const versionOf = (record: PendingPlatformDraw) => record.api_version ?? 2;

/**
 * The code may arrive as text, such as '35001', so it is made a number before the comparison.
 */
const isNotFound = (error: unknown) =>
  error instanceof ApiError && Number(error.businessCode) === PLATFORM_ACTIVITY_RESULT_NOT_FOUND;

/**
 * A draw costs a chance, so it is stored before it is sent, and every later try first asks what became of it.
 * The record outlives refusals, restarts and even its result: it goes only when the user has closed the prize.
 */
export function createPlatformDrawRequests({ calls, account, readSession, storage, newRequestId, now }: DrawMeans) {
  // Holds storage keys rather than one flag, so a draw still open for one user does not block
  // another user's.
  const keysInFlight = new Set<string>();
  const today = () => platformBusinessDate(now());

  async function lotteryContext() {
    // Taken before the session is read, so that an account change during that read makes the
    // generation stale.
    const generation = account.beginAccountSessionRead();
    const session = await readSession();
    const isCurrent = () => account.isAccountSessionReadCurrent(generation);
    if (!session?.loginToken || !session.userId || !isCurrent()) throw new LoginRequired();
    const { userId } = session;
    // For the base address `a.b` and user 7 the key is `platform_lottery_v2_a_b_7`. The `v2` is
    // part of the name only: records with `api_version` 3 lie here too, and another name would
    // lose sight of draws still open.
    const key = `platform_lottery_v2_${getApiBaseUrl().replace(/[^A-Za-z0-9]/g, '_')}_${userId}`;
    return {
      generation,
      userId,
      key,
      readRecord: async () => parsePlatformPendingDraw(await storage.get(key), userId),
      ensureCurrent() {
        if (!isCurrent()) throw new AccountChanged();
      },
    };
  }

  /** Null where the draw is known not to have happened, and may still be sent. */
  async function findResult(record: PendingPlatformDraw) {
    try {
      return await calls.getPlatformLotteryResult(record.request_id, record.user_id, versionOf(record));
    } catch (error) {
      if (!isNotFound(error)) throw error;
      // Null leads to a resend under the same request id. Once the day has changed, the refusal
      // keeps the record, and with it every new draw for this key is held back.
      if (record.business_date === today()) return null;
      throw new Refusal('上次抽奖已跨日，暂无成交记录，请联系客服核实，暂停新抽奖');
    }
  }

  async function storeNewRecord(key: string, user_id: NumberOrText, business_date: string) {
    const record: PendingPlatformDraw = {
      version: 1,
      api_version: 3,
      activity_id: 1,
      user_id,
      business_date,
      request_id: newRequestId(),
    };
    const text = JSON.stringify(record);
    await storage.set(key, text);
    // Read back before anything is sent: a store that drops the text without an error would leave
    // a draw that no later try could ask about.
    if ((await storage.get(key)) !== text) throw new Refusal('无法保存抽奖请求，请稍后重试');
    return record;
  }

  return {
    async readPendingPlatformDraw() {
      const { readRecord, ensureCurrent } = await lotteryContext();
      const record = await readRecord();
      ensureCurrent();
      return record;
    },

    /** The result of the stored draw, or of a new one. `businessDate` is the day that the page shows. */
    async confirmPlatformDraw(businessDate = today()) {
      const { generation, userId, key, readRecord, ensureCurrent } = await lotteryContext();
      if (keysInFlight.has(key)) throw new Refusal('抽奖结果确认中，请稍候');
      // Nothing is awaited between the check and this line, so two calls with the same key cannot
      // both pass.
      keysInFlight.add(key);
      try {
        const stored = await readRecord();
        const found = stored && (await findResult(stored));
        // Only a draw still to be sent needs the page to show today. A result found for
        // yesterday's record is returned whatever the page shows.
        if (!found && businessDate !== today()) throw new Refusal('签到日期已变化，请刷新页面后重试');
        const record = stored ?? (await storeNewRecord(key, userId, businessDate));
        // The account may have changed while the record was being stored. The record then stays
        // under its own user's key for a later try.
        ensureCurrent();
        const reply = found ?? (await calls.drawPlatformLottery(record.request_id, userId, versionOf(record)));
        ensureCurrent();
        // A reply that fails this check leaves the record in place, so the next confirmation asks
        // for the same draw again.
        return { result: validatePlatformDrawResult(reply, record), generation, userId };
      } finally {
        // Runs after failures as well; otherwise the key would be refused until the app restarts.
        keysInFlight.delete(key);
      }
    },

    async acknowledgePlatformDraw(result: PlatformDrawResult, drawnFor: NumberOrText) {
      const { userId, key, readRecord, ensureCurrent } = await lotteryContext();
      // Compared as text, since an id may be 7 in one place and '7' in another.
      if (String(userId) !== String(drawnFor)) throw new AccountChanged('登录账号已变化，请重新进入');
      const record = await readRecord();
      // Also true when no record is left. A record with another request id belongs to another draw
      // and must not be removed.
      if (record?.request_id !== result.request_id) throw new AlreadyAcknowledged();
      ensureCurrent();
      await storage.remove(key);
      // A record that survived would make the next confirmation return this same result instead of
      // drawing anew.
      if ((await storage.get(key)) !== null) throw new Refusal('结果确认未完成，请稍后重试');
    },
  };
}

export type PlatformDrawRequests = ReturnType<typeof createPlatformDrawRequests>;
