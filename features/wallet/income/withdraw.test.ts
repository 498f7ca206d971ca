import { createAccountSessionGuard } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { failureText } from '@/core/loading/loader';

import { createGiftWithdrawController } from './withdraw-controller';
import { type GiftIncomeSummary, readGiftIncomeSummary, validateWithdrawInput } from './withdraw-rules';

it.each([
  ['', 10, '请填写提现数量'],
  ['abc', 10, '请填写提现数量'],
  [9.99, undefined, '提现数量不能小于10'],
  [20, undefined, '收入信息未加载，请稍后重试'],
  [20, null, '提现数量大于可提现数量'],
  ['10.01', 10, '提现数量大于可提现数量'],
  ['10.5', '10.5', null],
])('judges the amount %j against %j', (tiMoney, limit, text) => {
  const { canWithdrawMoney } = readGiftIncomeSummary({ canWithdrawMoney: limit });
  expect(validateWithdrawInput({ tiMoney, canWithdrawMoney })).toBe(text);
});

it('offers the confirmation for the number 3 only, though "3" has the same badge', () => {
  const { list } = readGiftIncomeSummary({ list: [{ is_check: 3 }, { is_check: '3' }, {}] });
  expect(list.map(({ is_check, canConfirm }) => [is_check, canConfirm])).toEqual([
    [3, true],
    [3, false],
    [-1, false],
  ]);
});

const PACKAGE = { mchId: 'm', appId: 'a', package: 'p' };
const soon = () => new Promise((resolve) => setTimeout(resolve, 0));

/** Pages of two rows, which come only when the test lets them. */
function setUp() {
  const asked: { page: number; resolve: (summary: GiftIncomeSummary) => void; reject: (error: Error) => void }[] = [];
  const account = createAccountSessionGuard();
  account.allowAccountSessionAccess();
  const calls = {
    fetchDisplayMoney: jest.fn().mockResolvedValue('70'),
    submitWithdraw: jest.fn().mockResolvedValue({}),
    fetchConfirmPackage: jest.fn().mockResolvedValue(PACKAGE),
    openTransfer: jest.fn().mockResolvedValue({}),
  };
  const controller = createGiftWithdrawController({
    ...calls,
    account,
    fetchMoney: ({ page }) => new Promise((resolve, reject) => asked.push({ page, resolve, reject })),
    currentSource: 'app',
    pageSize: 2,
  });
  const { income, submissions, refresh } = controller;
  submissions.attend(() => ({ get: income.get, readAgain: refresh }));
  const answer = (call: number, ...ids: number[]) => {
    asked[call]!.resolve(readGiftIncomeSummary({ canWithdrawMoney: 50, list: ids.map((id) => ({ id })) }));
    return soon();
  };
  const shown = () => {
    const load = income.get();
    const { rows = [], displayGiftMoney } = load.is === 'ready' ? load.data : {};
    return { ids: rows.map(({ id }) => id), displayGiftMoney, error: failureText(load, '加载失败') };
  };
  return { ...calls, ...controller, account, asked, answer, shown };
}

async function loaded() {
  const income = setUp();
  void income.loadInitial();
  await income.answer(0, 9, 8);
  return income;
}

it('asks for a failed further page again, and for none after a short one', async () => {
  const { loadMore, asked, answer, shown } = await loaded();
  void loadMore();
  void loadMore();
  asked[1]!.reject(new ApiError('请求超时'));
  await soon();
  void loadMore();
  await answer(2, 7);
  await loadMore();
  expect(asked.map(({ page }) => page)).toEqual([1, 2, 2]);
  expect(shown()).toEqual({ ids: [9, 8, 7], displayGiftMoney: '70', error: '' });
});

it('applies a first page only with the amount, and keeps the amount where none is told', async () => {
  const { refresh, fetchDisplayMoney, answer, shown } = await loaded();
  fetchDisplayMoney.mockRejectedValueOnce(new ApiError('登录状态异常')).mockResolvedValueOnce(undefined);
  void refresh();
  await answer(1, 10);
  expect(shown()).toEqual({ ids: [9, 8], displayGiftMoney: '70', error: '登录状态异常' });
  void refresh();
  await answer(2, 10);
  expect(shown()).toEqual({ ids: [10], displayGiftMoney: '70', error: '' });
});

it('submits once, through a refresh that may fail', async () => {
  const { submit, submitWithdraw, asked, shown } = await loaded();
  const first = submit({ tiMoney: '10.5' });
  await soon();
  expect((await submit({ tiMoney: '5' })).message).toBe('提现数量不能小于10');
  expect((await submit({ tiMoney: '20' })).message).toBe('请勿重复提交');
  asked[1]!.reject(new TypeError('a slip'));
  expect(await first).toEqual({ ok: true, message: '提现成功，等待审核' });
  expect(submitWithdraw.mock.calls).toEqual([
    [{ tiMoney: 10.5, type: 2, lailu: 'app', tiName: '', tiKano: '', image: '' }],
  ]);
  expect(shown()).toMatchObject({ ids: [9, 8], error: '加载失败' });
});

it('looks whether a request whose answer was lost has been taken, and until it knows sends no other', async () => {
  const { submit, submitWithdraw, asked, answer } = await loaded();
  submitWithdraw.mockRejectedValue(new ApiError('请求超时'));
  const first = submit({ tiMoney: 10 });
  await soon();
  asked[1]!.reject(new ApiError('请求超时'));
  expect(await first).toEqual({ ok: false, message: '请求超时，可能已经生效，请核对后再试' });

  const second = submit({ tiMoney: 10 });
  await soon();
  expect(submitWithdraw).toHaveBeenCalledTimes(1);
  await answer(2, 10);
  // A gift has come meanwhile.
  asked[3]!.resolve(readGiftIncomeSummary({ canWithdrawMoney: 65, list: [{ id: 11, money: 10 }, { id: 10 }] }));
  expect((await second).ok).toBe(true);
  expect(submitWithdraw).toHaveBeenCalledTimes(2);
});

it('confirms one receipt at a time, where it was asked for and with a whole package', async () => {
  const { confirmReceipt, fetchConfirmPackage, openTransfer, answer } = await loaded();
  const confirm = async (id: number, lailu: string) => (await confirmReceipt({ id, lailu })).message;
  expect([await confirm(0, 'app'), await confirm(9, 'h5'), await confirm(9, 'mini')]).toEqual([
    '提现记录不存在',
    '请用微信网页端确认收款',
    '请在原申请端确认收款',
  ]);
  fetchConfirmPackage.mockResolvedValueOnce({ ...PACKAGE, mchId: '' });
  expect(await confirm(9, 'app')).toBe('微信提现参数不完整，请稍后重试');

  const running = confirm(8, '');
  await soon();
  expect(await confirm(9, 'app')).toBe('正在处理，请稍候');
  await answer(1);
  expect(await running).toBe('已拉起微信，请继续确认收款');
  expect(fetchConfirmPackage).toHaveBeenLastCalledWith({ tid: 8, lailu: 'app' });
  expect(openTransfer.mock.calls).toEqual([[PACKAGE]]);
});

it('opens and sends nothing of one account for the next', async () => {
  const { account, submit, confirmReceipt, submitWithdraw, openTransfer, refresh, shown } = await loaded();
  const actions = [submit({ tiMoney: 20 }), confirmReceipt({ id: 9, lailu: 'app' })];
  account.allowAccountSessionAccess();
  expect((await Promise.all(actions)).map(({ ok }) => ok)).toEqual([false, false]);
  expect([submitWithdraw.mock.calls.length, openTransfer.mock.calls]).toEqual([0, []]);
  void refresh();
  expect(shown().ids).toEqual([]);
});
