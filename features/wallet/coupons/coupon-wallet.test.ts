/*
 * Checks that the coupon wallet drops replies nobody wants any more and prompts for a login at the
 * right moments. Each test drives a real store and a real session guard, while requests stay
 * pending until the test answers them, which lets it change tabs, leave or switch accounts in
 * between. Requests are then counted and compared in the order they were made.
 */
import { createAccountSessionGuard } from '@/core/account/guard';
import { LoginRequired } from '@/core/errors';

import type { CouponRequest } from '../api';
import type { CouponWalletPage } from '../records';
import { createCouponWallet } from './coupon-wallet';

/**
 * Must match the text that getCouponErrorText gives for a changed account, character for
 * character.
 */
const CHANGED = '登录状态已变化，请刷新后重新查看';

/**
 * A timer runs after the promise callbacks already queued, so awaiting this lets the store finish
 * its pending steps.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

function createWallet(loginToken = 't') {
  const account = createAccountSessionGuard();
  account.allowAccountSessionAccess();
  // Position is the order of asking: 0 is the first page, and later entries are whatever the test
  // set off next.
  const asked: { request: CouponRequest; answer: (reply: number[] | Error) => Promise<unknown> }[] = [];
  const getCouponWallet = (request: CouponRequest) =>
    new Promise<CouponWalletPage>((resolve, reject) => {
      const answer = (reply: number[] | Error) => {
        // Each reply claims that more pages follow, so loadMore is never held back by has_more.
        if (reply instanceof Error) reject(reply);
        else resolve({ list: reply.map((id) => ({ id })), page: request.page, has_more: true } as CouponWalletPage);
        return settle();
      };
      asked.push({ request, answer });
    });
  const promptLogin = jest.fn();
  // The id 7 is what the further page must carry as expectedUserId.
  const readSession = async () => ({ loginToken, userId: 7 });
  const wallet = createCouponWallet({ account, readSession, getCouponWallet, promptLogin });

  // Reduces the load to one comparable value: the ids, the error text or 'loading'.
  function shown() {
    const load = wallet.coupons.get();
    if (load.is === 'ready') return load.data.list.map(({ id }) => id);
    return load.is === 'failed' ? wallet.getCouponErrorText(load.error) : 'loading';
  }
  return { account, asked, promptLogin, wallet, shown };
}

/**
 * Settles before answering because the session is read first; until then asked[0] does not exist.
 */
async function withFirstPage() {
  const made = createWallet();
  const leave = made.wallet.openWallet();
  await settle();
  await made.asked[0]!.answer([1, 2]);
  return { ...made, leave };
}

// Two calls in a row make one request. Page 1 brought 1 and 2, page 2 brings 2 and 3, and the
// repeated 2 is left out.
it('asks once for a further page, and skips coupons that come again', async () => {
  const { wallet, asked, shown } = await withFirstPage();
  void wallet.loadMore();
  void wallet.loadMore();
  await asked[1]!.answer([2, 3]);
  expect(asked.map(({ request }) => request)).toMatchObject([{ page: 1 }, { page: 2, expectedUserId: 7 }]);
  expect(shown()).toEqual([1, 2, 3]);
});

// Choosing the same tab twice and refreshing during the load add nothing, so a single request
// follows the abandoned page at index 1. Its late answer must not fill the new tab.
it('starts another tab empty, and drops what was on its way', async () => {
  const { wallet, asked, shown } = await withFirstPage();
  void wallet.loadMore();
  void wallet.select({ status: 'used' });
  void wallet.select({ status: 'used' });
  void wallet.refreshCurrentWallet();
  await asked[1]!.answer([3]);
  expect(shown()).toBe('loading');
  expect(asked.slice(2).map(({ request }) => request)).toMatchObject([{ status: 'used', page: 1 }]);
});

// The first refusal prompts and keeps the loaded coupons. The second arrives after leave(), so the
// count stays at one.
it('opens the login prompt only while the page is on show', async () => {
  const { wallet, asked, promptLogin, leave, shown } = await withFirstPage();
  void wallet.loadMore();
  await asked[1]!.answer(new LoginRequired());
  expect(shown()).toEqual([1, 2]);
  void wallet.loadMore();
  leave();
  await asked[2]!.answer(new LoginRequired());
  expect(promptLogin).toHaveBeenCalledTimes(1);
});

// The missing login accounts for the one prompt. The blocked refresh then changes the text without
// a second prompt, and neither attempt reaches getCouponWallet.
it('asks nothing without a login, or while accounts are being switched', async () => {
  const { wallet, account, asked, promptLogin, shown } = createWallet('');
  wallet.openWallet();
  await settle();
  expect(shown()).toBe('登录后即可查看已领取的优惠券');
  account.blockAccountSessionAccess();
  await wallet.refreshCurrentWallet();
  expect(shown()).toBe('登录状态正在切换，请稍后重试');
  expect([asked.length, promptLogin.mock.calls.length]).toEqual([0, 1]);
});

// Allowing access again makes the tickets given out before it stale, which is how these tests
// stand in for a switch of account.
describe('another account sees nothing of the first', () => {
  it.each([
    ['refreshCurrentWallet', [3]],
    ['loadMore', [3]],
    ['loadMore', new LoginRequired()],
  ] as ['refreshCurrentWallet' | 'loadMore', number[] | Error][])('during %s, answered %p', async (action, reply) => {
    // The last row matters most: a LoginRequired caused by the earlier account must not prompt the
    // new one.
    const { wallet, account, asked, promptLogin, shown } = await withFirstPage();
    void wallet[action]();
    await settle();
    account.allowAccountSessionAccess();
    await asked[1]!.answer(reply);
    expect(shown()).toBe(CHANGED);
    expect(promptLogin).not.toHaveBeenCalled();
  });

  // In the first wallet the change comes before any request, so none is sent; in the second it
  // comes after page 1, so page 2 is never asked for.
  it('during the read of the session, or between two pages', async () => {
    const reading = createWallet();
    reading.wallet.openWallet();
    reading.account.allowAccountSessionAccess();
    const paging = await withFirstPage();
    paging.account.allowAccountSessionAccess();
    void paging.wallet.loadMore();
    await settle();
    expect([reading.shown(), paging.shown()]).toEqual([CHANGED, CHANGED]);
    expect([reading.asked.length, paging.asked.length]).toEqual([0, 1]);
  });
});
