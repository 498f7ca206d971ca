import { beginAccountSessionRead, isAccountSessionReadCurrent } from '@/core/account/guard';
import { getSessionToken } from '@/core/account/session';
import { type Fields, asRecord, firstText } from '@/core/api/readers';
import { api } from '@/core/api/request';
import { serviceError } from '@/core/api/service-error';
import { AccountChanged, LoginRequired } from '@/core/errors';

/** Each family of calls moves to a new version by itself, so equal roots stay apart. */
export const NETBAR_API_ROOT = '/api/v1/netbar';
export const NETBAR_CREDENTIAL_API_ROOT = '/api/v1/netbar';
export const NETBAR_AD_API_ROOT = '/api/v2/netbar';
export const NETBAR_ACTIVITY_API_ROOT = '/api/v3/netbar';
export const NETBAR_TOURNAMENT_API_ROOT = '/api/v3/netbar';
export const NETBAR_REGION_API_ROOT = '/api/v4/netbar';
export const NETBAR_ENROLLMENT_API_ROOT = '/api/v4/netbar';

/** The token for one call, and the test that its reply still belongs to whoever is signed in. */
export async function beginNetbarCall() {
  const ticket = beginAccountSessionRead();
  const token = await getSessionToken();
  if (!token || !isAccountSessionReadCurrent(ticket)) throw new LoginRequired('请先登录 Talvo 电竞');
  return {
    token,
    ensureSameAccount: () => {
      if (!isAccountSessionReadCurrent(ticket)) throw new AccountChanged();
    },
  };
}

/** Unlike the other services, this one knows a single success: the number 200. */
export function readNetbarResult(reply: unknown): unknown {
  const { code, msg, data } = asRecord(reply) ?? {};
  if (code === 200) return data;
  throw serviceError(firstText(msg) || '网吧业务处理失败', code);
}

/** Every call to the netbar service: the reply's `data`, still to be read. */
export async function requestNetbar(path: string, method: 'GET' | 'POST', params?: Fields, root = NETBAR_API_ROOT) {
  const { token, ensureSameAccount } = await beginNetbarCall();
  const address = `${root}/${path}`;
  const reply = await (method === 'GET'
    ? api.get(address, { token, query: params })
    : api.post(address, params, { token }));
  ensureSameAccount();
  return readNetbarResult(reply);
}
