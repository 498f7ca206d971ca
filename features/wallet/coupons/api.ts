/*
 * Reads one page of coupons for the signed-in account and refuses the result if the account
 * changes on the way. A ticket is taken first, then the session is read, the request is sent with
 * that session's token, and the ticket is checked again before the reply is validated. The order
 * matters, because each check covers the wait just before it.
 */
import { beginAccountSessionRead, isAccountSessionReadCurrent } from '@/core/account/guard';
import { readSession } from '@/core/account/session';
import { ApiError } from '@/core/api/api-error';
import { type NumberOrText, ensureSuccess } from '@/core/api/envelope';
import { isWhole } from '@/core/api/readers';
import { api } from '@/core/api/request';
import { AccountChanged, LoginRequired } from '@/core/errors';

import {
  COUPON_WALLET_SCENES,
  COUPON_WALLET_STATUSES,
  type CouponQuery,
  type CouponWalletPage,
  validateCouponWallet,
} from './records';

export const COUPON_WALLET_API_ROOT = '/api/v3/user-coupon';
export const COUPON_WALLET_PAGE_SIZE = 20;
export const COUPONS_FAILED = '优惠券加载失败，请重试';

/** `expectedUserId` binds further pages to the account that the first was read for. */
export type CouponRequest = CouponQuery & { expectedUserId?: NumberOrText | null };

export async function getCouponWallet(request: CouponRequest = {}): Promise<CouponWalletPage> {
  const { scene = 'all', status = 'available', page = 1, expectedUserId = null } = request;
  const isScene = COUPON_WALLET_SCENES.some(({ value }) => value === scene);
  const isStatus = status === 'all' || COUPON_WALLET_STATUSES.some(({ value }) => value === status);
  if (!isScene || !isStatus || !isWhole(page, 1)) throw new ApiError('优惠券查询条件无效');

  // Taken before the session is read; a ticket taken afterwards could not reveal a change during
  // that wait.
  const ticket = beginAccountSessionRead();
  const session = await readSession();
  // A ticket that went stale during the read counts as a missing login, so no request leaves with
  // a token from the earlier session.
  if (!session?.loginToken || !isAccountSessionReadCurrent(ticket)) throw new LoginRequired();
  // Ids may be numbers or text, so both sides are compared as text: 7 and '7' match. Without an
  // expected id the check is skipped.
  if (expectedUserId !== null && String(session.userId) !== String(expectedUserId)) {
    throw new AccountChanged('登录账号已变化，请重新进入');
  }

  const query = { scene, status, page, page_size: COUPON_WALLET_PAGE_SIZE };
  const reply = await api.get(`${COUPON_WALLET_API_ROOT}/index`, { token: session.loginToken, query });
  // The session may have changed while the request was out; its coupons then belong to the earlier
  // account and must not be returned.
  if (!isAccountSessionReadCurrent(ticket)) throw new AccountChanged();
  return validateCouponWallet(ensureSuccess(reply, COUPONS_FAILED), query);
}
