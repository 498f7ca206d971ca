import { ApiError } from '@/core/api/api-error';
import type { NumberOrText } from '@/core/api/envelope';
import { getApiBaseUrl } from '@/core/api/environment';
import { type Fields, isWhole } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { type KeyedStorage, platformStorage } from '@/core/platform/keyed-storage';
import { randomUuid } from '@/core/platform/random-uuid';

import { type FeeCarrier, REGISTRATION_API_VERSION } from '../fees';
import { type PersonalRequest, requestPersonalRegistration } from '../personal-api';
import {
  type ParticipationMode,
  type PersonalRegistrationQuote,
  type RegistrationSession,
  isParticipationMode,
  personalAmount,
  validateConfirmedPersonalRegistration,
  validatePersonalQuote,
} from '../personal-records';
import { apiVersionOf, isApiVersion } from '../protocol';
import { createPendingAttempts } from './pending-attempts';

/** The quote that the player confirmed, stored whole, with the id under which it is paid. */
export type PersonalRegistrationAttempt = FeeCarrier & {
  api_version?: number;
  user_id: number;
  comp_id: number;
  category_id: number;
  participation_mode: ParticipationMode;
  amount_diamonds: number;
  quote_version: string;
  request_id: string;
};

const texts = {
  signedOut: '请先登录后报名',
  damaged: '原报名请求记录损坏，请先核对报名结果',
  incomplete: '原报名请求记录不完整，请先核对报名结果',
  unsaved: '报名请求保存失败，请重试',
};

function check(attempt: Fields, categoryId: number, userId: number): PersonalRegistrationAttempt {
  const { quote_version: quoteVersion, request_id: requestId } = attempt;
  const isSound =
    isApiVersion(apiVersionOf(attempt)) &&
    attempt.user_id === userId &&
    isWhole(attempt.comp_id, 1) &&
    attempt.category_id === categoryId &&
    isParticipationMode(attempt.participation_mode) &&
    // Of any form: version 3 had another.
    typeof quoteVersion === 'string' &&
    quoteVersion !== '' &&
    typeof requestId === 'string' &&
    /^[\w-]{8,64}$/.test(requestId);
  if (!isSound) throw new Refusal(texts.incomplete);
  personalAmount(attempt.amount_diamonds);
  return attempt as PersonalRegistrationAttempt;
}

export const isDefinitiveRejection = (error: unknown) => error instanceof ApiError && !!error.definitiveRejection;

type Needs = KeyedStorage & { request: PersonalRequest; uuid: () => string; environment: string };

/**
 * Why nobody pays twice: a payment is stored with its request id before it is sent, and every later try, also after
 * a restart, repeats that id and those terms. It is forgotten only once the service has confirmed it or refused it
 * for good.
 */
export function createPersonalRegistrationStore({ request, uuid, environment, ...storage }: Needs) {
  const keyPrefix = 'talvo_personal_registration';
  const pending = createPendingAttempts({ storage, environment, keyPrefix, texts, check });

  const forget = (session: RegistrationSession, attempt: PersonalRegistrationAttempt) =>
    pending.forget(session.userId, attempt.category_id, attempt.request_id);

  async function settle(
    session: RegistrationSession,
    attempt: PersonalRegistrationAttempt,
    reply: unknown,
    mismatch: string,
  ) {
    const registration = validateConfirmedPersonalRegistration(reply, session, attempt.category_id);
    const isAsConfirmed =
      registration.comp_id === attempt.comp_id &&
      registration.payment.amount_diamonds === attempt.amount_diamonds &&
      registration.payment.participation_mode === attempt.participation_mode;
    if (!isAsConfirmed) throw new Refusal(mismatch);
    await forget(session, attempt);
    return registration;
  }

  return {
    read: async (session: RegistrationSession, categoryId: NumberOrText) =>
      (await pending.read(session.userId))[Number(categoryId)] ?? null,

    /** Gives the project's earlier attempt where there is one: the caller compares the terms. */
    remember: async (session: RegistrationSession, quote: PersonalRegistrationQuote, tournamentId: NumberOrText) => {
      const { category_id } = validatePersonalQuote(quote, session, quote.category?.category_id).category;
      const comp_id = Number(tournamentId);
      if (!isWhole(comp_id, 1)) throw new Refusal('赛事或项目编号无效');
      return pending.remember(session.userId, category_id, () => ({
        ...quote,
        api_version: REGISTRATION_API_VERSION,
        user_id: session.userId,
        comp_id,
        category_id,
        request_id: uuid(),
      }));
    },

    /** No refusal of this question, however final, says that the payment was not made: the attempt stays. */
    resolve: async (session: RegistrationSession, attempt: PersonalRegistrationAttempt) => {
      const reply = await request('result', { request_id: attempt.request_id }, session, apiVersionOf(attempt));
      return settle(session, attempt, reply, '原报名结果与确认参数不一致，请核对报名详情');
    },

    submit: async (session: RegistrationSession, attempt: PersonalRegistrationAttempt) => {
      const { category_id, participation_mode, amount_diamonds, quote_version, request_id } = attempt;
      const terms = { category_id, participation_mode, amount_diamonds, quote_version, request_id };
      try {
        const reply = await request('submit', terms, session, apiVersionOf(attempt));
        return await settle(session, attempt, reply, '报名结果与确认参数不一致，请核对报名详情');
      } catch (error) {
        // One that can't be forgotten now is refused again at the next try.
        if (isDefinitiveRejection(error)) await forget(session, attempt).catch(() => undefined);
        throw error;
      }
    },
  };
}

export const personalRegistrationRequests = createPersonalRegistrationStore({
  ...platformStorage,
  request: requestPersonalRegistration,
  uuid: randomUuid,
  environment: getApiBaseUrl(),
});
export type PersonalRegistrationStore = typeof personalRegistrationRequests;
