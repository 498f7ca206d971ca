/*
 * Sends the requests of the platform activity and ties every reply to the signed-in account. All
 * five calls go through `requestPlatformActivity`, which picks the versioned root, reads the
 * session, sends the token and unwraps the reply. The contents of `data` are left for the caller
 * to validate.
 */
import { beginAccountSessionRead, isAccountSessionReadCurrent } from '@/core/account/guard';
import { readSession } from '@/core/account/session';
import { ApiError } from '@/core/api/api-error';
import { type NumberOrText, ensureSuccess } from '@/core/api/envelope';
import { type Fields, asRecord } from '@/core/api/readers';
import { api } from '@/core/api/request';
import { AccountChanged, LoginRequired } from '@/core/errors';

export const PLATFORM_ACTIVITY_API_ROOT = '/api/v3/PlatformActivity';

/** Version 2 remains for the draws that an earlier release left open. */
export const PLATFORM_ACTIVITY_API_ROOTS: Readonly<Record<number, string>> = Object.freeze({
  2: '/api/v2/PlatformActivity',
  3: PLATFORM_ACTIVITY_API_ROOT,
});

/** The service holds no draw under the request id that was asked for. */
export const PLATFORM_ACTIVITY_RESULT_NOT_FOUND = 35001;

/** The unread `data` of a reply, and only for the account that was signed in from the first moment to the last. */
export async function requestPlatformActivity(
  path: string,
  method = 'GET',
  query: Fields = {},
  expectedUserId: NumberOrText | null = null,
  apiVersion = 3,
): Promise<Fields> {
  // Looked up before the session is read, so an unknown version fails without any request.
  const root = PLATFORM_ACTIVITY_API_ROOTS[apiVersion];
  if (!root) throw new ApiError('抽奖接口版本无法识别，请联系客服确认');

  // Taken before the first `await`; a later ticket would miss an account change that happens while
  // the session is being read.
  const ticket = beginAccountSessionRead();
  const session = await readSession();
  if (!session?.loginToken || !isAccountSessionReadCurrent(ticket)) throw new LoginRequired();
  // An id may be a number or text, so both sides are compared as strings: 7 matches "7". `null`
  // skips the check.
  if (expectedUserId !== null && String(expectedUserId) !== String(session.userId)) {
    throw new AccountChanged('登录账号已变化，请重新进入');
  }

  const url = `${root}/${path}`;
  const token = session.loginToken;
  // The same fields travel as the query of a GET and as the body of a POST.
  const reply = await (method === 'GET' ? api.get(url, { query, token }) : api.post(url, query, { token }));
  // The account may have changed while the request was under way; the reply then belongs to the
  // former one and is dropped.
  if (!isAccountSessionReadCurrent(ticket)) throw new AccountChanged();

  const data = asRecord(ensureSuccess(reply, '活动处理失败，请稍后重试'));
  if (!data) throw new ApiError('活动返回数据不完整，请刷新重试');
  return data;
}

export const getPlatformCheckinStatus = () => requestPlatformActivity('checkinStatus');

export const checkinPlatform = () => requestPlatformActivity('checkin', 'POST');

export const getPlatformLotteryStatus = () => requestPlatformActivity('lotteryStatus');

/**
 * The caller supplies `request_id`, and the same id later finds this draw through
 * `getPlatformLotteryResult`. Leaving out `apiVersion` falls back to 3; a draw left open under
 * version 2 has to pass 2.
 */
export const drawPlatformLottery = (request_id: string, expectedUserId: NumberOrText | null, apiVersion?: number) =>
  requestPlatformActivity('lotteryDraw', 'POST', { request_id }, expectedUserId, apiVersion);

export const getPlatformLotteryResult = (
  request_id: string,
  expectedUserId: NumberOrText | null,
  apiVersion?: number,
) => requestPlatformActivity('lotteryResult', 'GET', { request_id }, expectedUserId, apiVersion);
