import { getSessionToken } from '@/core/account/session';

import { type ApiEnvelope, ensureSuccess } from './envelope';
import { type RequestOptions, request } from './request';

export type AccountCallOptions = Omit<RequestOptions, 'method' | 'body' | 'token'> & {
  /** The stored session's when absent; "" sends none. */
  token?: string | null;
};

type Sent = AccountCallOptions & Pick<RequestOptions, 'method' | 'body'>;

async function send(path: string, failed: string, { token, ...options }: Sent): Promise<ApiEnvelope> {
  const reply = await request(path, { ...options, token: token ?? (await getSessionToken()) });
  ensureSuccess(reply, failed);
  return reply as ApiEnvelope;
}

/** The whole reply, for the few calls whose success text is shown. */
export const accountPostReply = (path: string, body: unknown, failed: string, options?: AccountCallOptions) =>
  send(path, failed, { ...options, method: 'POST', body });

/**
 * One call to the service for the signed-in account: the `data` of a successful reply, or an ApiError
 * with the service's own text, else with `failed`.
 */
export const accountPost = async (path: string, body: unknown, failed: string, options?: AccountCallOptions) =>
  (await accountPostReply(path, body, failed, options)).data;

export const accountGet = async (
  path: string,
  query: RequestOptions['query'],
  failed: string,
  options?: Omit<AccountCallOptions, 'query'>,
) => (await send(path, failed, { ...options, method: 'GET', query })).data;
