/*
 * Keeps the state of the coupon wallet: the chosen filter, the pages loaded so far and which notes
 * are open. Opening, refreshing or changing a tab takes a new ticket, reads the session and loads
 * page 1; further pages reuse that ticket and user id, so a list cannot mix two accounts. The
 * loader holds the load itself, and the checks here decide whether an error still concerns the
 * user.
 */
import type { AccountReadTicket } from '@/core/account/guard';
import type { SessionRecord } from '@/core/account/session';
import { AccountChanged, LoginRequired, Refusal, errorText } from '@/core/errors';
import { type LoadAccount, createLoader } from '@/core/loading/loader';
import { createStore } from '@/core/store';

import { COUPONS_FAILED, type CouponRequest } from '../api';
import type { CouponScene, CouponStatus, CouponWalletPage } from '../records';

type Filter = { scene: CouponScene; status: CouponStatus };

/** All pages so far. The list reuses its cards, so whose notes are open is kept here. */
type Coupons = CouponWalletPage & { openIds: number[] };

/**
 * Passed in rather than imported, so that the wallet runs without a screen, a network or a stored
 * session.
 */
type Surroundings = {
  account: LoadAccount;
  readSession: () => Promise<Pick<SessionRecord, 'loginToken' | 'userId'> | null>;
  getCouponWallet: (request: CouponRequest) => Promise<CouponWalletPage>;
  promptLogin: () => void;
};

export type CouponWallet = ReturnType<typeof createCouponWallet>;

/**
 * Page, total and has_more come from the newer page, while the open notes stay. Cards already
 * shown win over repeats: [1, 2] and [2, 3] give [1, 2, 3], which keeps the list's keys unique.
 */
function append(next: Coupons, { list, openIds }: Coupons): Coupons {
  const known = new Set(list.map(({ id }) => id));
  return { ...next, openIds, list: [...list, ...next.list.filter(({ id }) => !known.has(id))] };
}

/** The coupons under one pair of tabs. A reply for another tab, an earlier visit or an earlier account is dropped. */
export function createCouponWallet({ account, readSession, getCouponWallet, promptLogin }: Surroundings) {
  const filter = createStore<Filter>({ scene: 'all', status: 'available' });
  const loader = createLoader<Coupons>(account);
  let hasFocus = false;
  // Shared by all requests of one load; null when the guard gave no ticket.
  let ticket: AccountReadTicket = null;
  let expectedUserId: CouponRequest['expectedUserId'];

  // Throws for an aborted load as well as for a stale ticket, so callers need a single check after
  // each wait.
  function ensureStillWanted(signal: AbortSignal) {
    if (signal.aborted || !account.isAccountSessionReadCurrent(ticket)) throw new AccountChanged();
  }

  function needLogin(text: string): never {
    promptLogin();
    throw new Refusal(text);
  }

  async function ask(page: number, signal: AbortSignal): Promise<Coupons> {
    ensureStillWanted(signal);
    try {
      return { ...(await getCouponWallet({ ...filter.get(), page, expectedUserId })), openIds: [] };
    } catch (error) {
      // Comes before the login test, so that a refusal meant for an earlier account or visit opens
      // no prompt.
      ensureStillWanted(signal);
      if (!(error instanceof LoginRequired)) throw error;
      return needLogin(page === 1 ? '登录状态已失效，请登录后重新查看' : '登录状态已失效，请登录后重新加载');
    }
  }

  async function askFirstPage(signal: AbortSignal) {
    const session = await readSession();
    // The session just read may belong to a newer account than the ticket, so it is not used until
    // this has passed.
    ensureStillWanted(signal);
    if (!session?.loginToken) needLogin('登录后即可查看已领取的优惠券');
    expectedUserId = session.userId;
    return ask(1, signal);
  }

  async function restart(step: 'first' | 'refresh') {
    // A tab chosen without focus still changes the filter; its coupons are loaded at the next
    // focus.
    if (!hasFocus) return;
    ticket = account.beginAccountSessionRead();
    await loader.load(step, askFirstPage, { drop: 'now' });
  }

  return {
    filter,
    coupons: { get: loader.get, subscribe: loader.subscribe },

    /** At every focus; returns what ends the visit. */
    openWallet: () => {
      // Must be set before restart, which returns at once without focus.
      hasFocus = true;
      void restart('first');
      return () => {
        hasFocus = false;
        loader.stop();
      };
    },

    select: async (choice: Partial<Filter>) => {
      const before = filter.get();
      const next = { ...before, ...choice };
      // Tapping the selected tab keeps the list and its scroll position's content instead of
      // loading again.
      if (next.scene === before.scene && next.status === before.status) return;
      filter.set(next);
      await restart('first');
    },

    refreshCurrentWallet: async () => {
      if (loader.get().is !== 'loading') await restart('refresh');
    },

    loadMore: async () => {
      const load = loader.get();
      // The next page is counted from the last one loaded, so a failed page 3 is asked for again
      // as page 3.
      if (!hasFocus || load.is !== 'ready' || !load.data.has_more) return;
      await loader.more((signal) => ask(load.data.page + 1, signal), append);
    },

    toggleNotes: (id: number) =>
      loader.change(({ openIds, ...coupons }) => ({
        ...coupons,
        openIds: openIds.includes(id) ? openIds.filter((open) => open !== id) : [...openIds, id],
      })),

    /** Of the failure that has taken the list's place. */
    getCouponErrorText(error: unknown): string {
      if (!(error instanceof AccountChanged)) return errorText(error, COUPONS_FAILED);
      // Without a ticket no read could begin, so the user is told to wait; with one, the account
      // changed after the start.
      return ticket === null ? '登录状态正在切换，请稍后重试' : '登录状态已变化，请刷新后重新查看';
    },
  };
}
