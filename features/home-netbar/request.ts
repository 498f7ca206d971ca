import { callAsAccount } from '@/core/account/work';
import { type Fields, asRecord, firstText } from '@/core/api/readers';
import { api } from '@/core/api/request';
import { serviceError } from '@/core/api/service-error';

/** Each family of calls moves to a new version by itself, so equal roots stay apart. */
export const NETBAR_API_ROOT = '/api/v1/netbar';
export const NETBAR_CREDENTIAL_API_ROOT = '/api/v1/netbar';
export const NETBAR_AD_API_ROOT = '/api/v2/netbar';
export const NETBAR_ACTIVITY_API_ROOT = '/api/v3/netbar';
export const NETBAR_TOURNAMENT_API_ROOT = '/api/v3/netbar';
export const NETBAR_REGION_API_ROOT = '/api/v4/netbar';
export const NETBAR_ENROLLMENT_API_ROOT = '/api/v4/netbar';

/** For whoever is signed in, files too. */
export const callNetbar = <T>(call: (token: string) => Promise<T>) =>
  callAsAccount(call, { refusal: '请先登录 Talvo 电竞' });

/** Unlike the other services, this one knows a single success: the number 200. */
export function readNetbarResult(reply: unknown): unknown {
  const { code, msg, data } = asRecord(reply) ?? {};
  if (code === 200) return data;
  throw serviceError(firstText(msg) || '网吧业务处理失败', code);
}

/** Every call to the netbar service: the reply's `data`, still to be read. */
export async function requestNetbar(path: string, method: 'GET' | 'POST', params?: Fields, root = NETBAR_API_ROOT) {
  const address = `${root}/${path}`;
  const reply = await callNetbar((token) =>
    method === 'GET' ? api.get(address, { token, query: params }) : api.post(address, params, { token }),
  );
  return readNetbarResult(reply);
}
