import type { AccountReadTicket } from '@/core/account/guard';
import type { NumberOrText } from '@/core/api/envelope';
import type { submitGiftWithdraw } from '@/core/commerce/gifts';
import { createDeeds } from '@/core/deeds';
import { AccountChanged, errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { createStore } from '@/core/store';

import { TRANSFER_FAILED, TRANSFER_OPENED, type WithdrawConfirmPackage, requirePackage } from './merchant-transfer';
import {
  type GiftIncomeSummary,
  type GiftWithdrawRecord,
  WITHDRAW_TYPE,
  type WithdrawActionResult,
  type WithdrawSource,
  sourceMismatchMessage,
  validateWithdrawInput,
} from './withdraw-rules';

export type GiftWithdrawState = {
  summary: GiftIncomeSummary | null;
  displayGiftMoney: string | null;
  records: GiftWithdrawRecord[];
  page: number;
  hasMore: boolean;
  initialLoading: boolean;
  loadingMore: boolean;
  refreshing: boolean;
  submitting: boolean;
  confirmingTid: NumberOrText | null;
  errorMessage: string;
  submitErrorMessage: string;
};

const INITIAL: GiftWithdrawState = {
  summary: null,
  displayGiftMoney: null,
  records: [],
  page: 0,
  hasMore: true,
  initialLoading: false,
  loadingMore: false,
  refreshing: false,
  submitting: false,
  confirmingTid: null,
  errorMessage: '',
  submitErrorMessage: '',
};

type Options = {
  fetchMoney: (asked: { page: number }) => Promise<GiftIncomeSummary>;
  /** Without an amount the one on show stays. */
  fetchDisplayMoney: () => Promise<string | undefined>;
  submitWithdraw: typeof submitGiftWithdraw;
  fetchConfirmPackage: (of: { tid: NumberOrText; lailu: string }) => Promise<unknown>;
  openTransfer: (info: WithdrawConfirmPackage) => Promise<unknown>;
  /** Another one with every change of the account. */
  readTicket: () => AccountReadTicket;
  currentSource: WithdrawSource;
  pageSize?: number;
};

const refused = (message: string): WithdrawActionResult => ({ ok: false, message });

export type GiftWithdrawController = ReturnType<typeof createGiftWithdrawController>;

/** The gift income and its withdrawals. It outlives screens, but shows an account only what is its own. */
export function createGiftWithdrawController(options: Options) {
  const { fetchMoney, readTicket, currentSource, pageSize = 10 } = options;
  const store = createStore(INITIAL);
  let heldFor: AccountReadTicket = null;
  /** Counts the loads of the first page: each ends all loads before it. */
  let generation = 0;

  const getState = () => (readTicket() === heldFor ? store.get() : INITIAL);

  /** One piece of work for the account of this moment; once that has gone, the work changes nothing. */
  function begin() {
    const ticket = readTicket();
    const isCurrent = () => readTicket() === ticket;
    return {
      isCurrent,
      set: (change: Partial<GiftWithdrawState>) => {
        if (!isCurrent()) return;
        const next = { ...getState(), ...change };
        heldFor = ticket;
        store.set(next);
      },
    };
  }

  const applyPageData = (summary: GiftIncomeSummary, page: number, before: GiftWithdrawRecord[] = []) => ({
    summary,
    page,
    records: [...before, ...summary.list],
    hasMore: summary.list.length >= pageSize,
  });

  async function loadFirstPageData(flag: 'initialLoading' | 'refreshing') {
    const { set } = begin();
    const own = ++generation;
    const end = (outcome: Partial<GiftWithdrawState>) => {
      if (own === generation) set({ ...outcome, initialLoading: false, refreshing: false });
    };
    set({ [flag]: true, loadingMore: false, errorMessage: '' });
    try {
      const [summary, amount] = await Promise.all([fetchMoney({ page: 1 }), options.fetchDisplayMoney()]);
      end({ ...applyPageData(summary, 1), displayGiftMoney: amount ?? getState().displayGiftMoney });
    } catch (error) {
      end({ errorMessage: errorText(error, '收入信息加载失败') });
    }
  }

  const refresh = () => loadFirstPageData('refreshing');

  async function loadMore() {
    const { initialLoading, refreshing, loadingMore, hasMore, page, records } = getState();
    if (initialLoading || refreshing || loadingMore || !hasMore) return;
    const { set } = begin();
    const own = generation;
    set({ loadingMore: true });
    // A failure is not told: the next scroll to the end asks again.
    const summary = await fetchMoney({ page: page + 1 }).catch(() => null);
    if (own === generation) set({ ...(summary && applyPageData(summary, page + 1, records)), loadingMore: false });
  }

  const submissions = createDeeds<'submit'>(() => {}, { account: { beginAccountSessionRead: readTicket } });
  /** The first page, as the deed looks at it. */
  const firstPage = (): Load<null> =>
    getState().errorMessage ? { is: 'failed', step: 'refresh', error: null } : { is: 'ready', data: null };
  // The store is always there to be read again; whoever submits is told by the answer.
  submissions.attend(() => ({ get: firstPage, readAgain: refresh }));

  async function submit({ tiMoney }: { tiMoney: NumberOrText }): Promise<WithdrawActionResult> {
    const { summary, submitting } = getState();
    const invalid = validateWithdrawInput({ tiMoney, canWithdrawMoney: summary?.canWithdrawMoney });
    if (invalid) return refused(invalid);
    if (submitting) return refused('请勿重复提交');

    const { set } = begin();
    const amount = Number(tiMoney);
    const leftOver = Number(summary?.canWithdrawMoney) - amount;
    const request = { type: WITHDRAW_TYPE.WECHAT_BALANCE, lailu: currentSource, tiName: '', tiKano: '', image: '' };
    set({ submitting: true, submitErrorMessage: '' });
    const end = await submissions.run('submit', {
      send: () => options.submitWithdraw({ ...request, tiMoney: amount }),
      isDone: () => Math.abs(Number(getState().summary?.canWithdrawMoney) - leftOver) < 0.01,
      failed: '提现申请失败',
    });
    if (end?.is === 'done') {
      set({ submitting: false });
      return { ok: true, message: '提现成功，等待审核' };
    }
    const message = end?.text ?? new AccountChanged().message;
    set({ submitting: false, submitErrorMessage: message });
    return refused(message);
  }

  async function confirmReceipt(record?: Pick<GiftWithdrawRecord, 'id' | 'lailu'>): Promise<WithdrawActionResult> {
    if (!record?.id) return refused('提现记录不存在');
    if (getState().confirmingTid !== null) return refused('正在处理，请稍候');
    if (record.lailu && record.lailu !== currentSource) return refused(sourceMismatchMessage(record.lailu));

    const { set, isCurrent } = begin();
    set({ confirmingTid: record.id });
    try {
      const info = await options.fetchConfirmPackage({ tid: record.id, lailu: currentSource });
      if (!isCurrent()) throw new AccountChanged();
      await options.openTransfer(requirePackage(info));
      if (!isCurrent()) throw new AccountChanged();
      await refresh();
      return { ok: true, message: TRANSFER_OPENED };
    } catch (error) {
      return refused(errorText(error, TRANSFER_FAILED));
    } finally {
      set({ confirmingTid: null });
    }
  }

  return {
    getState,
    subscribe: store.subscribe,
    loadInitial: () => loadFirstPageData('initialLoading'),
    refresh,
    loadMore,
    submit,
    confirmReceipt,
    /** For the moment in which the account goes: a screen that is still there draws again. */
    forget: () => store.set(INITIAL),
  };
}
