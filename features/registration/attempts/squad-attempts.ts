import { ApiError } from '@/core/api/api-error';
import type { NumberOrText } from '@/core/api/envelope';
import { getApiBaseUrl } from '@/core/api/environment';
import { type Fields, asNumber, asRecord, asText } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { type KeyedStorage, platformStorage } from '@/core/platform/keyed-storage';
import { randomUuid } from '@/core/platform/random-uuid';

import { REGISTRATION_API_VERSION } from '../fees';
import { apiVersionOf, isApiVersion } from '../protocol';
import { type SquadProtocol, isRefusedWith, requestPlatformSquadRegistration } from '../squad-api';
import type { SquadRegistrationPayment, SquadRegistrationQuote } from '../squad-records';
import { validateSquadPayment, validateSquadQuote } from '../squad-rules';
import { createPendingAttempts } from './pending-attempts';

/** A quote that the captain has confirmed, with the id under which it is sent, however often. */
export type SquadRegistrationAttempt = SquadRegistrationQuote & {
  api_version?: number;
  /** 0 where the page knew no tournament. */
  comp_id?: NumberOrText;
  request_id: string;
  created_at?: number;
};

/** What became of an attempt; `replayed` where it was asked for afterwards. */
export type SquadOutcome = { squad_id: number; status: string; payment: SquadRegistrationPayment; replayed: boolean };

const TEXTS = {
  signedOut: '请先登录后确认报名',
  damaged: '待确认报名记录损坏，请先核对原付款记录',
  incomplete: '待确认报名记录不完整，请先核对原付款记录',
  unsaved: '报名确认记录保存失败，请重试',
};

function check(attempt: Fields, squadId: number, userId: number): SquadRegistrationAttempt {
  const { request_id } = attempt;
  const isSound =
    isApiVersion(apiVersionOf(attempt)) &&
    attempt.squad_id === squadId &&
    attempt.payer_user_id === userId &&
    typeof request_id === 'string' &&
    request_id !== '' &&
    request_id.length <= 64;
  if (!isSound) throw new Refusal(TEXTS.incomplete);
  return { ...validateSquadQuote(attempt, userId, squadId), request_id };
}

type Means = {
  storage: KeyedStorage;
  environment: string;
  request: SquadProtocol['requestPlatformSquadRegistration'];
  newRequestId: () => string;
};

/** Makes a squad's payment safe to repeat: an attempt goes only when it is paid, or refused and known to be unpaid. */
export function createSquadRegistrationRequests({ storage, environment, request, newRequestId }: Means) {
  const pending = createPendingAttempts({
    storage,
    environment,
    keyPrefix: 'talvo_squad_registration',
    texts: TEXTS,
    check,
  });

  const forgetSquadRegistration = (userId: NumberOrText, attempt: SquadRegistrationAttempt) =>
    pending.forget(Number(userId), attempt.squad_id, attempt.request_id);

  async function settle(userId: NumberOrText, attempt: SquadRegistrationAttempt, reply: Fields | null) {
    const payment = validateSquadPayment(reply?.payment, userId, attempt.squad_id, attempt.fee_diamonds);
    await forgetSquadRegistration(userId, attempt);
    return { squad_id: attempt.squad_id, payment };
  }

  /** Null where the service holds no payment for it; the attempt then stays, since it may still arrive. */
  async function resolveSquadRegistration(
    userId: NumberOrText,
    attempt: SquadRegistrationAttempt,
  ): Promise<SquadOutcome | null> {
    const { request_id } = attempt;
    try {
      const reply = asRecord(await request('payment-result', { request_id }, userId, apiVersionOf(attempt)));
      return { ...(await settle(userId, attempt, reply)), status: asText(reply?.squad_status), replayed: true };
    } catch (error) {
      if (isRefusedWith(error, 'paymentNotFound')) return null;
      throw error;
    }
  }

  return {
    pendingStorageKey: (userId: NumberOrText) => pending.keyOf(Number(userId)),

    /** In the order of their squads' ids; of one project, if that is named. */
    async readPendingSquadRegistrations(userId: NumberOrText, categoryId = 0): Promise<SquadRegistrationAttempt[]> {
      return Object.values(await pending.read(Number(userId)))
        .filter((attempt) => attempt !== undefined)
        .filter((attempt) => !categoryId || attempt.category_id === categoryId)
        .sort((a, b) => a.squad_id - b.squad_id);
    },

    /** An attempt that the squad has already is returned instead, whatever its terms: the caller compares them. */
    async rememberSquadRegistration(userId: NumberOrText, given: SquadRegistrationQuote, tournamentId?: NumberOrText) {
      const quote = validateSquadQuote(given, userId, given.squad_id);
      return pending.remember(Number(userId), quote.squad_id, () => ({
        ...quote,
        api_version: REGISTRATION_API_VERSION,
        comp_id: asNumber(tournamentId),
        request_id: newRequestId(),
        created_at: Date.now(),
      }));
    },

    forgetSquadRegistration,
    resolveSquadRegistration,

    async submitRememberedSquadRegistration(
      userId: NumberOrText,
      attempt: SquadRegistrationAttempt,
    ): Promise<SquadOutcome> {
      const { squad_id, request_id, fee_diamonds, quote_version } = attempt;
      const body = { squad_id, request_id, expected_fee_diamonds: fee_diamonds, quote_version };
      try {
        const reply = asRecord(await request('submit-registration', body, userId, apiVersionOf(attempt)));
        return { ...(await settle(userId, attempt, reply)), status: asText(reply?.status), replayed: false };
      } catch (first) {
        // Whatever went wrong, it may have been charged. The user hears of the first failure, not of this query's.
        const outcome = await resolveSquadRegistration(userId, attempt).catch(() => Promise.reject(first));
        if (outcome) return outcome;
        if (first instanceof ApiError && first.businessRejected) await forgetSquadRegistration(userId, attempt);
        throw first;
      }
    },
  };
}
export type SquadRegistrationRequests = ReturnType<typeof createSquadRegistrationRequests>;

export const squadRegistrationRequests = createSquadRegistrationRequests({
  storage: platformStorage,
  environment: getApiBaseUrl(),
  request: requestPlatformSquadRegistration,
  newRequestId: randomUuid,
});
