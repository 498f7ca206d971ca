import { createAccountWork } from '@/core/account/work';
import { accountGet } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import { type NumberOrText, ensureSuccess, isSuccessPayload } from '@/core/api/envelope';
import { type Fields, asRecord } from '@/core/api/readers';
import { api } from '@/core/api/request';

import { REGISTRATION_API_VERSION, validateRegistrationFeeSnapshot } from './fees';
import { type RegistrationAccount, protocolRoot, refusalOf, signedInAccount } from './protocol';

const PATH = 'platform-team/squad';
export const PLATFORM_SQUAD_API = protocolRoot(REGISTRATION_API_VERSION, PATH);

/** The last segment of each path. */
export const PLATFORM_SQUAD_REGISTRATION = Object.freeze({
  list: 'registration-list',
  quote: 'payment-quote',
  submit: 'submit-registration',
  result: 'payment-result',
  withdraw: 'withdraw-registration',
});

export const PLATFORM_SQUAD_ACTIONS = Object.freeze({
  create: 'create',
  updateRoster: 'update-roster',
  submit: 'submit',
  withdraw: 'withdraw',
  discard: 'discard',
});

const READS = ['list', 'detail', 'my-participations'] as const;

export const PLATFORM_SQUAD_PAYMENT_CODES = Object.freeze({
  insufficientBalance: 32013,
  quoteChanged: 32014,
  paymentConflict: 32015,
  unavailable: 32016,
  paymentNotFound: 32017,
  requestConflict: 32018,
  forbidden: 32020,
});

type Kind = (typeof PLATFORM_SQUAD_REGISTRATION)[keyof typeof PLATFORM_SQUAD_REGISTRATION];
type Action = (typeof PLATFORM_SQUAD_ACTIONS)[keyof typeof PLATFORM_SQUAD_ACTIONS];

export const SQUAD_ACCOUNT_CHANGED = '登录账号已变化，请重新进入报名页';

export const isRefusedWith = (error: unknown, name: keyof typeof PLATFORM_SQUAD_PAYMENT_CODES) =>
  error instanceof ApiError && error.businessCode === PLATFORM_SQUAD_PAYMENT_CODES[name];

function squadRefusalOf(reply: unknown): ApiError {
  const error = refusalOf(reply, '报名操作失败');
  const code = error.businessCode ?? 0;
  return Object.assign(error, { businessData: asRecord(reply)?.data, businessRejected: code >= 32001 && code < 32100 });
}

export function createSquadProtocol(network: Pick<typeof api, 'get' | 'post'>, account: RegistrationAccount) {
  const { beginAccountWork } = createAccountWork(account);

  /** Sends for the account that is signed in now, and lets no reply through to another. */
  async function asAccount(userId: NumberOrText, changed: string, send: (token: string) => Promise<unknown>) {
    const work = await beginAccountWork({ userId: userId || null, refusal: SQUAD_ACCOUNT_CHANGED });
    const reply = await send(work.token);
    work.ensureSameAccount(changed);
    return reply;
  }

  async function requestPlatformSquadRegistration(
    kind: Kind,
    fields: Fields = {},
    expectedUserId: NumberOrText = 0,
    version: number = REGISTRATION_API_VERSION,
  ): Promise<unknown> {
    const root = protocolRoot(version, PATH);
    if (!Object.values(PLATFORM_SQUAD_REGISTRATION).includes(kind)) throw new ApiError('不支持的报名操作');

    const path = `${root}/${kind}`;
    const reply = await asAccount(expectedUserId, '登录账号已变化，请重新核对报名结果', (token) =>
      kind === 'submit-registration' || kind === 'withdraw-registration'
        ? network.post(path, fields, { token })
        : network.get(path, { query: fields, token }),
    );
    if (!isSuccessPayload(reply)) throw squadRefusalOf(reply);
    if (kind === 'payment-quote' && version === REGISTRATION_API_VERSION) {
      const quote = asRecord(reply.data);
      validateRegistrationFeeSnapshot(quote, quote?.fee_diamonds, true);
    }
    return reply.data;
  }

  async function changePlatformSquad(action: Action, body: Fields = {}, expectedUserId: NumberOrText = 0) {
    if (!Object.values(PLATFORM_SQUAD_ACTIONS).includes(action)) throw new Error('不支持的小队操作');
    const send = (token?: string) => network.post(`${PLATFORM_SQUAD_API}/${action}`, body, { token });
    const reply = expectedUserId
      ? await asAccount(expectedUserId, SQUAD_ACCOUNT_CHANGED, send)
      : await send((await account.readSession())?.loginToken);
    return ensureSuccess(reply, '参赛小队操作失败');
  }

  return { requestPlatformSquadRegistration, changePlatformSquad };
}
export type SquadProtocol = ReturnType<typeof createSquadProtocol>;

export const { requestPlatformSquadRegistration, changePlatformSquad } = createSquadProtocol(api, signedInAccount);

export async function readPlatformSquad(
  kind: (typeof READS)[number],
  query: Fields = {},
  options?: { signal?: AbortSignal },
): Promise<unknown> {
  if (!READS.includes(kind)) throw new Error('不支持的小队查询');
  return accountGet(`${PLATFORM_SQUAD_API}/${kind}`, query, '参赛小队加载失败', options);
}
