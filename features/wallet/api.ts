/*
 * Sends the wallet's requests for check-ins, lottery draws, coupons and invite rewards, and checks
 * the replies before handing them on. Activity calls share requestPlatformActivity, which picks a
 * root by version and returns a plain record. Coupon pages also run through callAsAccount, but
 * their reply is validated together with the query that was sent. Invite calls use accountPost
 * with an optional token. The checks made here throw an ApiError whose text is written for the
 * user.
 */
import { callAsAccount } from '@/core/account/work';
import { accountPost } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import { type NumberOrText, ensureSuccess } from '@/core/api/envelope';
import { requirePage } from '@/core/api/lists';
import { type Fields, asRecord, isWhole, listOf } from '@/core/api/readers';
import { api } from '@/core/api/request';

import {
  COUPON_WALLET_SCENES,
  COUPON_WALLET_STATUSES,
  type CoinLogPage,
  type CouponQuery,
  type CouponWalletPage,
  readCoinLogPage,
  readFan,
  readInviteRewardOverview,
  validateCouponWallet,
} from './records';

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
  // A version without a root stops here, before the account or the network is involved: 2 and 3
  // find one, while 4 would give undefined and throw.
  const root = PLATFORM_ACTIVITY_API_ROOTS[apiVersion];
  if (!root) throw new ApiError('抽奖接口版本无法识别，请联系客服确认');
  const url = `${root}/${path}`;
  // The same fields travel as query options on a GET and as the second argument of a post; a
  // method other than 'GET' is posted.
  const reply = await callAsAccount(
    (token) => (method === 'GET' ? api.get(url, { query, token }) : api.post(url, query, { token })),
    { userId: expectedUserId },
  );
  // Callers read fields straight off the result, so a reply without a usable record must fail here
  // rather than return null.
  const data = asRecord(ensureSuccess(reply, '活动处理失败，请稍后重试'));
  if (!data) throw new ApiError('活动返回数据不完整，请刷新重试');
  return data;
}

export const getPlatformCheckinStatus = () => requestPlatformActivity('checkinStatus');

export const checkinPlatform = () => requestPlatformActivity('checkin', 'POST');

export const getPlatformLotteryStatus = () => requestPlatformActivity('lotteryStatus');

/**
 * An omitted apiVersion arrives as undefined, so the default of 3 applies; a draw left open under
 * version 2 must pass 2, both here and when its result is asked for.
 */
export const drawPlatformLottery = (request_id: string, expectedUserId: NumberOrText | null, apiVersion?: number) =>
  requestPlatformActivity('lotteryDraw', 'POST', { request_id }, expectedUserId, apiVersion);

export const getPlatformLotteryResult = (
  request_id: string,
  expectedUserId: NumberOrText | null,
  apiVersion?: number,
) => requestPlatformActivity('lotteryResult', 'GET', { request_id }, expectedUserId, apiVersion);

export const COUPON_WALLET_API_ROOT = '/api/v3/user-coupon';
export const COUPON_WALLET_PAGE_SIZE = 20;
export const COUPONS_FAILED = '优惠券加载失败，请重试';

/** `expectedUserId` binds further pages to the account that the first was read for. */
export type CouponRequest = CouponQuery & { expectedUserId?: NumberOrText | null };

/**
 * Defaults fill in for undefined, so an empty request reads page 1 of the available coupons in all
 * scenes.
 */
export async function getCouponWallet(request: CouponRequest = {}): Promise<CouponWalletPage> {
  const { scene = 'all', status = 'available', page = 1, expectedUserId: userId } = request;
  const isScene = COUPON_WALLET_SCENES.some(({ value }) => value === scene);
  // 'all' is accepted as a status by itself, without being looked up in the list that feeds the
  // tabs.
  const isStatus = status === 'all' || COUPON_WALLET_STATUSES.some(({ value }) => value === status);
  if (!isScene || !isStatus || !isWhole(page, 1)) throw new ApiError('优惠券查询条件无效');

  // One object serves both the request and the validator, so the reply is judged by exactly the
  // filters, page and size that were asked for.
  const query = { scene, status, page, page_size: COUPON_WALLET_PAGE_SIZE };
  const reply = await callAsAccount((token) => api.get(`${COUPON_WALLET_API_ROOT}/index`, { token, query }), {
    userId,
  });
  return validateCouponWallet(ensureSuccess(reply, COUPONS_FAILED), query);
}

export const INVITE_FAILED = '邀请奖励加载失败';
export const COIN_LOG_FAILED = '充值奖励明细加载失败';

type Call = { token?: string };

export const getInviteRewardOverview = async ({ token }: Call = {}) =>
  readInviteRewardOverview(await accountPost('/api/Share/myFx', {}, INVITE_FAILED, { token }));

export async function getInviteRewardFans({ page = 1, token }: Call & { page?: number } = {}) {
  const failed = '邀请好友列表加载失败';
  const fans = await accountPost('/api/Share/myFans', { page }, failed, { token });
  // listOf works on an array here; anything else becomes the same error text as a failed request.
  if (!Array.isArray(fans)) throw new ApiError(failed);
  return listOf(readFan)(fans);
}

export const getInviteRewardQrCode = ({ token }: Call = {}) =>
  accountPost('/api/Share/xcxImg', {}, '推广二维码生成失败', { token });

type LogCall = Call & { type?: number; page?: number };

/** `type` 0 lists everything, 4 the income from orders. */
export async function getInviteRechargeRewardLogs({ type = 0, page = 1, token }: LogCall = {}): Promise<CoinLogPage> {
  // The page envelope is checked first, and its entries are read after that, so both steps report
  // a malformed page separately from a refused request.
  const reply = await accountPost('/api/user/gifmoney_log', { type, page }, COIN_LOG_FAILED, { token });
  return readCoinLogPage(requirePage(reply, COIN_LOG_FAILED));
}
