import type { NumberOrText } from '@/core/api/envelope';
import type { submitGiftWithdraw } from '@/core/commerce/gifts';
import { createDeeds } from '@/core/deeds';
import { AccountChanged, errorText } from '@/core/errors';
import { type LoadAccount, createLoader } from '@/core/loading/loader';
import { appendPage } from '@/core/loading/paging';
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

type GiftIncome = {
  summary: GiftIncomeSummary;
  displayGiftMoney: string | null;
  rows: GiftWithdrawRecord[];
  page: number;
  hasMore: boolean;
};

type Options = {
  fetchMoney: (asked: { page: number }) => Promise<GiftIncomeSummary>;
  /** Without an amount the one on show stays. */
  fetchDisplayMoney: () => Promise<string | undefined>;
  submitWithdraw: typeof submitGiftWithdraw;
  fetchConfirmPackage: (of: { tid: NumberOrText; lailu: string }) => Promise<unknown>;
  openTransfer: (info: WithdrawConfirmPackage) => Promise<unknown>;
  account: LoadAccount;
  currentSource: WithdrawSource;
  pageSize?: number;
};

const refused = (message: string): WithdrawActionResult => ({ ok: false, message });

/** Of a further page only the rows and the summary are new. */
const join = (next: GiftIncome, held: GiftIncome): GiftIncome => ({
  ...(next.page > 1 ? appendPage(next, held) : next),
  displayGiftMoney: next.displayGiftMoney ?? held.displayGiftMoney,
});

/** The gift income of one account and its withdrawals, for all screens that show them. */
export function createGiftWithdrawController(options: Options) {
  const { account, currentSource, pageSize = 10 } = options;
  const income = createLoader<GiftIncome>(account);
  const submissions = createDeeds<'submit'>(() => {}, { account });
  /** The record whose receipt is being confirmed. */
  const confirmingTid = createStore<NumberOrText | null>(null);

  async function ask(page: number): Promise<GiftIncome> {
    const [summary, amount] = await Promise.all([
      options.fetchMoney({ page }),
      page === 1 ? options.fetchDisplayMoney() : undefined,
    ]);
    const rows = summary.list;
    return { summary, displayGiftMoney: amount ?? null, rows, page, hasMore: rows.length >= pageSize };
  }

  const load = (step: 'first' | 'refresh') => income.load(step, () => ask(1), { join });
  const refresh = () => load('refresh');

  function held() {
    const now = income.get();
    return now.is === 'ready' ? now.data : null;
  }

  async function loadMore() {
    const now = held();
    if (now?.hasMore) await income.more(() => ask(now.page + 1), join);
  }

  async function submit({ tiMoney }: { tiMoney: NumberOrText }): Promise<WithdrawActionResult> {
    const limit = () => held()?.summary.canWithdrawMoney;
    const invalid = validateWithdrawInput({ tiMoney, canWithdrawMoney: limit() });
    if (invalid) return refused(invalid);
    if (submissions.get().running) return refused('请勿重复提交');

    const amount = Number(tiMoney);
    const known = held()?.rows.map(({ id }) => id);
    const request = { type: WITHDRAW_TYPE.WECHAT_BALANCE, lailu: currentSource, tiName: '', tiKano: '', image: '' };
    const end = await submissions.run('submit', {
      send: () => options.submitWithdraw({ ...request, tiMoney: amount }),
      // Not by what is left: a gift may have come meanwhile.
      isDone: () => held()?.rows.some(({ id, money }) => !known?.includes(id) && Number(money) === amount),
      done: () => '提现成功，等待审核',
      failed: '提现申请失败',
    });
    return end ? { ok: end.is === 'done', message: end.text } : refused(new AccountChanged().message);
  }

  async function confirmReceipt(record?: Pick<GiftWithdrawRecord, 'id' | 'lailu'>): Promise<WithdrawActionResult> {
    if (!record?.id) return refused('提现记录不存在');
    if (confirmingTid.get() !== null) return refused('正在处理，请稍候');
    if (record.lailu && record.lailu !== currentSource) return refused(sourceMismatchMessage(record.lailu));

    const ticket = account.beginAccountSessionRead();
    confirmingTid.set(record.id);
    try {
      const info = await options.fetchConfirmPackage({ tid: record.id, lailu: currentSource });
      if (!account.isAccountSessionReadCurrent(ticket)) throw new AccountChanged();
      await options.openTransfer(requirePackage(info));
      await refresh();
      return { ok: true, message: TRANSFER_OPENED };
    } catch (error) {
      return refused(errorText(error, TRANSFER_FAILED));
    } finally {
      confirmingTid.set(null);
    }
  }

  return {
    income,
    submissions,
    confirmingTid,
    loadInitial: () => load('first'),
    refresh,
    loadMore,
    submit,
    confirmReceipt,
  };
}
