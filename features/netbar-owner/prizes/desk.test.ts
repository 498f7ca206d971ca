/*
 * Tests the desk as a plain object, without rendering: restocks, drafts, submissions and the
 * counter. Each test opens a desk with its calls, storage, account guard and toast handed in, then
 * reads what was sent, what stayed in the store and what was told. The rule tested most closely is
 * that a restock is stored before it is sent, and that its record goes only after a clear outcome.
 */
import { createAccountSessionGuard } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';

import { type DeskSubject, createDesk } from './desk';
import { prizeImageForDraft } from './pool';
import { parseNetbarRedemptionQr } from './redemption';

/**
 * The key holds the account and the venue, so one account's record isn't found by another: 'a@b'
 * appears as 'a_40b', and the venue 7 ends it.
 */
const KEY = 'netbar_restock_pending_a_40b_7';
const REQUEST = { prize_id: 701, quantity: 12, request_id: 'request-1' };
const CODE = 'abcdef0123456789abcdef0123456789';
const PRIZE = {
  id: 701,
  name: '咖啡',
  image: '/a.png',
  content: '一杯',
  conditions: '',
  probability_bp: 6000,
  stock: 3,
};
const VERSION = { id: 2, status: 'draft', reject_reason: '', prizes: [PRIZE] };

/**
 * A timer without delay fires after the promise callbacks that are already waiting, so mocked
 * calls can finish.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));
/**
 * The code is kept as given, because the desk treats the number 62009 and the text '62009'
 * differently.
 */
const refusal = (businessCode: number | string) => Object.assign(new ApiError('服务拒绝'), { businessCode });

type Setting = Partial<DeskSubject> & { stored?: string; state?: object };

/**
 * `stored` is put in the store before the desk starts, like a record left by an earlier visit, and
 * `state` overrides parts of a good prize state. Each call builds its own store and guard, so two
 * desks share nothing.
 */
async function open({ stored, state, view = 'prizes', accountKey = 'a@b' }: Setting = {}) {
  const store = new Map(stored ? [[KEY, stored]] : []);
  const account = createAccountSessionGuard();
  account.allowAccountSessionAccess();
  const answering = (data: unknown) => jest.fn(async () => data);
  const calls = {
    getNetbarPrizeState: answering({ versions: [VERSION], rules: { thanks_max_basis_points: 5000 }, ...state }),
    saveNetbarPrizeDraft: answering({ version_id: 3 }),
    submitNetbarPrizeDraft: answering(null),
    setNetbarLotteryPaused: answering(null),
    restockNetbarPrize: answering({ prize_id: 701, stock: 15 }),
    lookupNetbarRedemption: answering({ status: 'valid' }),
    redeemNetbarPrize: answering(null),
  };
  // The functions are mocks over a real Map, so a test can make a single read, write or removal
  // fail and still inspect what is kept.
  const storage = {
    get: jest.fn(async (key: string) => store.get(key) ?? null),
    set: jest.fn(async (key: string, value: string) => void store.set(key, value)),
    remove: jest.fn(async (key: string) => void store.delete(key)),
  };
  const told: string[] = [];
  const desk = createDesk(
    { venueId: 7, accountKey, view },
    {
      calls,
      storage,
      account,
      // With a fixed id, the stored record and the sent request can be compared whole.
      newRequestId: () => REQUEST.request_id,
      choosePicture: async () => null,
      toast: ({ message }) => told.push(message),
      // A request for a login goes into the same list as the toasts, so one comparison also shows
      // that nothing else was told.
      askForLogin: () => told.push('login'),
    },
  );
  desk.start();
  // The load that `start` sets off has to end before a test acts.
  await settle();

  // Takes the steps in the order the desk needs: type a quantity, propose the prize, then restock.
  function restock(typed = '12', prize = PRIZE) {
    desk.stock.type(prize.id, typed);
    desk.stock.propose(prize);
    return desk.stock.restock();
  }
  return { desk, calls, storage, store, account, told, restock };
}

describe('a restock', () => {
  // The boolean tells whether the record stays. Only a reply with a stock, even 0, or the number
  // 62009 settles the request. After a time-out it may or may not have been carried out, so the
  // record is kept with its request id.
  test.each([
    ['success', { prize_id: 701, stock: 0 }, false, '补库存已确认，奖品701当前库存0'],
    ['62009', refusal(62009), false, '奖品已不在当前生效奖池，本次未增加库存。请从最新奖池重新选择奖品。'],
    ['62009 as text', refusal('62009'), true, '服务拒绝'],
    ['another code', refusal(62006), true, '服务拒绝'],
    ['a time-out', new ApiError('请求超时'), true, '请求超时'],
    ['a lapsed login', new ApiError('请先登录'), true, 'login'],
    ['a success without data', null, true, '操作失败，请重试'],
    ['a success without a stock', { prize_id: 701 }, true, '操作失败，请重试'],
  ])('is stored before it is sent; then %s', async (_, outcome, stays, text) => {
    const { desk, calls, store, told, restock } = await open();
    let storedWhenSent: string | undefined;
    calls.restockNetbarPrize.mockImplementation(async () => {
      // The store is read during the call, since a settled record is gone once the restock has
      // ended.
      storedWhenSent = store.get(KEY);
      if (outcome instanceof Error) throw outcome;
      return outcome;
    });
    // Two restocks at once must lead to a single request.
    await Promise.all([restock(), desk.stock.restock()]);
    expect(calls.restockNetbarPrize.mock.calls).toEqual([[REQUEST]]);
    expect(storedWhenSent).toBe(JSON.stringify(REQUEST));
    expect([store.has(KEY), !!desk.stock.state.get().pending, told]).toEqual([stays, stays, [text]]);
    // The first load counts as one; only a settled restock reads the prizes again.
    expect(calls.getNetbarPrizeState).toHaveBeenCalledTimes(stays ? 1 : 2);
  });

  test('that was stored goes before a new one, and stays while the store keeps it', async () => {
    const earlier = { prize_id: 9, quantity: 1, request_id: 'earlier-1' };
    const { desk, calls, storage, told, restock } = await open({ stored: JSON.stringify(earlier) });
    // The service accepts the earlier request, but its record can't be removed. It therefore stays
    // pending, a failure is told, and the new restock isn't sent.
    storage.remove.mockRejectedValueOnce(new Error('locked'));
    await restock();
    expect(calls.restockNetbarPrize.mock.calls).toEqual([[earlier]]);
    expect([desk.stock.state.get().pending, told]).toEqual([earlier, ['操作失败，请重试']]);
  });

  test.each<[string, Setting]>([
    ['for another account', { accountKey: 'c@d' }],
    ['at a stopped venue', { state: { management_limited: true } }],
  ])('that was stored is left alone %s', async (_, setting) => {
    const { desk, calls, store } = await open({ ...setting, stored: JSON.stringify(REQUEST) });
    // Nothing was proposed here, so a stored record is all that could be sent.
    await desk.stock.restock();
    expect([calls.restockNetbarPrize.mock.calls, store.has(KEY)]).toEqual([[], true]);
  });

  // The records are an empty object, broken JSON and a request id that is too short. Each blocks a
  // new restock and must not be overwritten.
  test.each(['{}', '{"prize', JSON.stringify({ ...REQUEST, request_id: '1234567' })])(
    'is barred by the record %s, which stays',
    async (stored) => {
      const { desk, calls, store, restock } = await open({ stored });
      await restock();
      expect(desk.operations.errorLine.get()).toBe('补库存请求记录异常，请联系客服');
      expect([calls.restockNetbarPrize.mock.calls, store.get(KEY)]).toEqual([[], stored]);
    },
  );

  // A quantity must be a whole number from 1, written without a leading zero. When the record
  // can't be written, nothing is sent either, as the request could not be repeated later under the
  // same id.
  test.each<[string, (opened: Awaited<ReturnType<typeof open>>) => Promise<void>]>([
    ['of "0"', ({ restock }) => restock('0')],
    ['of "012"', ({ restock }) => restock('012')],
    ['of "1.5"', ({ restock }) => restock('1.5')],
    ['of an odd prize', ({ restock }) => restock('1', { ...PRIZE, id: 1.5 })],
    ['that the store refuses', ({ storage, restock }) => (storage.set.mockRejectedValue(new Error()), restock())],
  ])('%s is neither stored nor sent', async (_, attempt) => {
    const opened = await open();
    await attempt(opened);
    expect([opened.store.size, opened.calls.restockNetbarPrize.mock.calls]).toEqual([0, []]);
  });
});

describe.each(['the panel has gone', 'the account has changed'])('once %s', (change) => {
  test.each([
    ['a success', { prize_id: 701, stock: 15 }],
    ['62009', refusal(62009)],
    ['a login error', new ApiError('登录状态已变化，请重新进入')],
  ])('a save or a restock that ends with %s is silent, and the record stays', async (_, outcome) => {
    // Two desks are opened so that ending one for the save doesn't touch the restock.
    const [saving, stocking] = [await open(), await open()];
    for (const { desk, calls, account } of [saving, stocking]) {
      // The panel goes or the account changes while the request is under way, just before its
      // answer. Allowing access a second time is what counts as a change of account.
      const end = async () => {
        if (change === 'the panel has gone') desk.stop();
        else account.allowAccountSessionAccess();
        if (outcome instanceof Error) throw outcome;
        return outcome;
      };
      calls.saveNetbarPrizeDraft.mockImplementation(end);
      calls.restockNetbarPrize.mockImplementation(end);
    }
    saving.desk.edit(VERSION);
    await saving.desk.save();
    await stocking.restock();
    // Even a success leaves the record, which a later desk can then send again under its old id.
    expect([saving.told, stocking.told, stocking.store.has(KEY)]).toEqual([[], [], true]);
  });
});

// What the prizes leave of 10,000 must lie between 0 and the limit. With a limit of 5000, a chance
// of 5000 leaves 5000 and passes, 4999 leaves 5001 and fails, and 10,001 is more than the whole.
// Without a limit nothing is submitted.
test.each([
  [10_000, 5000, true],
  [10_001, 5000, false],
  [5000, 5000, true],
  [4999, 5000, false],
  [10_000, undefined, false],
])('chances of %d under the limit %s may be submitted: %s', async (probability_bp, limit, isSent) => {
  const { desk, calls } = await open({ state: { rules: { thanks_max_basis_points: limit } } });
  desk.chosen.set({ ...VERSION, prizes: [{ ...PRIZE, probability_bp }] });
  await desk.submit();
  expect(calls.submitNetbarPrizeDraft.mock.calls).toEqual(isSent ? [[2]] : []);
});

// Only an image on the service's own http host is cut down to its path. The second address merely
// begins with the same letters and belongs to another host, so it stays whole, as does an https
// one.
test.each([
  ['http://a.test', 'http://a.test/uploads/1.png', '/uploads/1.png'],
  ['http://a.test', 'http://a.test.example/1.png', 'http://a.test.example/1.png'],
  ['https://a.test', 'https://a.test/1.png', 'https://a.test/1.png'],
])('with the service at %s, %s is drafted as %s', (host, image, drafted) => {
  expect(prizeImageForDraft(image, host)).toBe(drafted);
});

describe('the counter', () => {
  test.each([
    [CODE.toUpperCase(), false],
    ['0123456789', false],
    [`${CODE.slice(0, 9)} ${CODE.slice(9)}`, true],
  ])('looks up %s, typed after a scan: %s', async (typed, isSent) => {
    const { desk, calls } = await open({ view: 'redeem' });
    // The scanned zeros must not be looked up once something is typed, even if the typed code is
    // refused.
    desk.counter.receiveScannedCode('0'.repeat(32));
    desk.counter.type(typed);
    await desk.counter.checkCode();
    expect(calls.lookupNetbarRedemption.mock.calls).toEqual(isSent ? [[CODE]] : []);
  });

  test('takes a lookup without data for a failure, not for a verdict on the code', async () => {
    const { desk, calls, told } = await open({ view: 'redeem' });
    calls.lookupNetbarRedemption.mockResolvedValue(null);
    desk.counter.type(CODE);
    await desk.counter.checkCode();
    // A null reply leaves no lookup, so there is nothing to redeem.
    expect([desk.counter.state.get().lookup, told]).toEqual([null, ['操作失败，请重试']]);
  });

  test('redeems a scanned code once, also where the success brings no data, and reads nothing else', async () => {
    const { desk, calls, storage, told } = await open({ view: 'redeem' });
    desk.counter.receiveScannedCode(parseNetbarRedemptionQr(` ${CODE.toUpperCase()}\n`));
    expect(calls.lookupNetbarRedemption).not.toHaveBeenCalled();
    await desk.counter.checkCode();
    await desk.counter.redeem();
    // The second call comes after the success and must send nothing.
    await desk.counter.redeem();
    expect(calls.redeemNetbarPrize.mock.calls).toEqual([[CODE]]);
    expect(told.at(-1)).toBe('核销成功，请交付奖品');
    // This view loads neither the prizes nor a stored restock.
    expect([calls.getNetbarPrizeState.mock.calls, storage.get.mock.calls]).toEqual([[], []]);
  });
});
