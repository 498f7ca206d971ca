import type { AccountReadTicket } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { type NumberOrText, isSuccessPayload } from '@/core/api/envelope';
import { asRecord, isWhole } from '@/core/api/readers';
import { api } from '@/core/api/request';
import { AccountChanged } from '@/core/errors';

import { REGISTRATION_API_VERSION, validateRegistrationFeeSnapshot } from './fees';
import {
  type ParticipationMode,
  type RegistrationSession,
  validateConfirmedPersonalRegistration,
  validatePersonalQuote,
  validatePersonalRegistration,
} from './personal-records';
import { type RegistrationAccount, protocolRoot, refusalOf, signedInAccount } from './protocol';

/** The service knows no outcome of this request id, so far. */
export const PERSONAL_REGISTRATION_RESULT_UNKNOWN = 33004;

/** As the code of a reply. An HTTP status, 422 too, may come from anything on the way and is never final. */
const DEFINITIVE_REJECTIONS = new Set<unknown>([33001, 33002, 33003, 33005, 33007, 33008, 422]);

type Project = { category_id: NumberOrText; participation_mode: ParticipationMode };

type Sent = {
  quote: Project;
  result: { request_id: string };
  detail: { signup_id: NumberOrText };
  submit: Project & { amount_diamonds: number; quote_version: string; request_id: string };
  withdraw: { signup_id: number; payment_id: number };
};

const CALLS = {
  quote: { method: 'GET', validate: validatePersonalQuote },
  result: { method: 'GET', validate: validateConfirmedPersonalRegistration },
  detail: { method: 'GET', validate: validatePersonalRegistration },
  submit: { method: 'POST', validate: validateConfirmedPersonalRegistration },
  withdraw: { method: 'POST', validate: validatePersonalRegistration },
} as const;

type Kind = keyof typeof CALLS;
type Reply<K extends Kind> = ReturnType<(typeof CALLS)[K]['validate']>;

/** Null where nobody is signed in under this ticket. */
export async function readRegistrationSession(
  account: RegistrationAccount,
  generation: AccountReadTicket,
): Promise<RegistrationSession | null> {
  const stored = await account.readSession();
  const userId = Number(stored?.userId);
  if (!stored?.loginToken || !isWhole(userId) || !account.isAccountSessionReadCurrent(generation)) return null;
  return { userId, token: stored.loginToken, generation };
}

export const isSameSession = (one: RegistrationSession, other: RegistrationSession | null) =>
  one.userId === other?.userId && one.token === other.token && one.generation === other.generation;

export function createPersonalProtocol(client: Pick<typeof api, 'get' | 'post'>, account: RegistrationAccount) {
  /** One call, never repeated here. Only a quote and a submit name their project: of the others the caller checks it. */
  return async <K extends Kind>(
    kind: K,
    sent: Sent[K],
    session: RegistrationSession,
    version: number = REGISTRATION_API_VERSION,
  ): Promise<Reply<K>> => {
    const path = `${protocolRoot(version, 'tournament/personal-registration')}/${kind}`;
    if (!Object.keys(CALLS).includes(kind)) throw new ApiError('不支持的个人报名操作');
    if (!isSameSession(session, await readRegistrationSession(account, session.generation))) {
      throw new AccountChanged('登录账号已变化，请重新进入报名页');
    }

    const { method, validate } = CALLS[kind];
    const { token } = session;
    const reply = await (method === 'GET'
      ? client.get(path, { query: sent, token })
      : client.post(path, sent, { token }));
    if (!account.isAccountSessionReadCurrent(session.generation)) {
      throw new AccountChanged('登录账号已变化，请重新核对原报名结果');
    }

    if (!isSuccessPayload(reply)) {
      const refusal = refusalOf(reply, '个人报名操作失败');
      refusal.definitiveRejection = DEFINITIVE_REJECTIONS.has(refusal.businessCode);
      throw refusal;
    }
    if (kind === 'quote' && version === REGISTRATION_API_VERSION) {
      validateRegistrationFeeSnapshot(reply.data, asRecord(reply.data)?.amount_diamonds, true);
    }
    return validate(reply.data, session, (sent as Partial<Project>).category_id) as Reply<K>;
  };
}

export const requestPersonalRegistration = createPersonalProtocol(api, signedInAccount);
export type PersonalRequest = typeof requestPersonalRegistration;

/** For whoever knows no more than the id: the registration of another is refused. */
export async function getPersonalRegistrationDetail(
  signup_id: NumberOrText,
  session: RegistrationSession,
  request: PersonalRequest = requestPersonalRegistration,
) {
  const registration = await request('detail', { signup_id }, session);
  if (registration.signup_id !== Number(signup_id)) throw new ApiError('报名详情编号不匹配');
  return registration;
}
