/*
 * Tests createRestock with an in-memory store, a stubbed service call and the real session guard,
 * without drawing any component. The cases pin down what keeps stock from being added twice: a
 * request is stored before it is sent, stays until it is confirmed or refused for good, and goes
 * before a new one. Others cover unreadable records, input that is turned down, and answers that
 * arrive after the panel or account has changed. One helper builds fresh stubs for each case.
 */
import { createAccountSessionGuard } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { LoginRequired } from '@/core/errors';

import { createRestock } from './restock';

/**
 * Written out in full instead of derived, from account 'a@b' and venue 7. A change to the key's
 * format would leave requests already stored unfound, and it fails here.
 */
const KEY = 'netbar_restock_pending_a_40b_7';
/**
 * The id has nine characters, within the 8 to 64 that a stored request must have. The order of the
 * fields matters too, since the stored text is compared with JSON.stringify of this object.
 */
const REQUEST = { prize_id: 701, quantity: 12, request_id: 'request-1' };
const PRIZE = { id: 701, name: '咖啡', image: '', content: '一杯', conditions: '', probability_bp: 6000, stock: 3 };

const refusal = (businessCode: number | string) => Object.assign(new ApiError('服务拒绝'), { businessCode });

/**
 * Waits for restore() before handing anything out, as restock() does nothing until the store has
 * been read.
 */
async function open({ stored, accountKey = 'a@b' }: { stored?: string; accountKey?: string } = {}) {
  // The text is filed under the key of 'a@b' whatever accountKey is given, which lets a test open
  // the panel as somebody else.
  const store = new Map(stored ? [[KEY, stored]] : []);
  const account = createAccountSessionGuard();
  // Also the way a test changes the account later: calling it again makes the guards taken before
  // it out of date.
  account.allowAccountSessionAccess();
  const call = jest.fn<Promise<unknown>, [object]>(async () => ({ prize_id: 701, stock: 15 }));
  const storage = {
    get: jest.fn(async (key: string) => store.get(key) ?? null),
    set: jest.fn(async (key: string, value: string) => void store.set(key, value)),
    remove: jest.fn(async (key: string) => void store.delete(key)),
  };
  // Toasts and reported failures share one list, so comparing it shows that exactly one message
  // was given, whichever way it came.
  const told: string[] = [];
  const pool = { putStock: jest.fn(), readAgain: jest.fn(async () => {}) };
  const stock = createRestock({ venueId: 7, accountKey }, pool, {
    calls: { restockNetbarPrize: call },
    storage,
    account,
    newRequestId: () => REQUEST.request_id,
    toast: ({ message }) => told.push(message),
    tellFailure: (error) => told.push((error as Error).message),
  });
  await stock.restore();

  // Types, proposes and presses, as an owner would. If propose() turns the input down there is no
  // intent, and restock() finds nothing to send.
  function restock(typed = '12', prize = PRIZE) {
    stock.type(prize.id, typed);
    stock.propose(prize);
    return stock.restock();
  }
  return { stock, call, storage, store, account, told, pool, restock };
}

// Each row holds the service's answer, whether the record stays, and the one message told. A stock
// of 0 is a real answer and mustn't be taken for a missing one. The code 62009 ends the request
// only as a number; as text it leaves it open.
test.each([
  ['success', { prize_id: 701, stock: 0 }, false, '补库存已确认，奖品701当前库存0'],
  ['62009', refusal(62009), false, '奖品已不在当前生效奖池，本次未增加库存。请从最新奖池重新选择奖品。'],
  ['62009 as text', refusal('62009'), true, '服务拒绝'],
  ['another code', refusal(62006), true, '服务拒绝'],
  ['a time-out', new ApiError('请求超时'), true, '请求超时，可能已增加库存，请点击重试原补库存请求'],
  ['a success without data', null, true, '操作失败，请重试'],
  ['a success without a stock', { prize_id: 701 }, true, '操作失败，请重试'],
])('is stored before it is sent, once for two presses; then %s', async (_, outcome, stays, text) => {
  const { stock, call, store, told, pool, restock } = await open();
  let storedWhenSent: string | undefined;
  call.mockImplementation(async () => {
    // Looked up during the call, because after a success the cleared record would look just like
    // one that was never stored.
    storedWhenSent = store.get(KEY);
    if (outcome instanceof Error) throw outcome;
    return outcome;
  });
  // The first press sets isBusy before its first wait, so the second one returns at once.
  await Promise.all([restock(), stock.restock()]);
  expect(call.mock.calls).toEqual([[REQUEST]]);
  expect(storedWhenSent).toBe(JSON.stringify(REQUEST));
  expect([store.has(KEY), !!stock.state.get().pending, told]).toEqual([stays, stays, [text]]);
  // The pool is read again once the request is cleared, and also after a lost answer, which the
  // word '可能' in the text marks. Other failures leave it alone.
  expect(pool.readAgain).toHaveBeenCalledTimes(stays && !text.includes('可能') ? 0 : 1);
  expect(pool.putStock.mock.calls).toEqual(text.startsWith('补库存已确认') ? [[701, 0]] : []);
});

test('a stored one goes before a new one, and stays while the store keeps it', async () => {
  const earlier = { prize_id: 9, quantity: 1, request_id: 'earlier-1' };
  const { stock, call, storage, told, restock } = await open({ stored: JSON.stringify(earlier) });
  // The service confirms, but the record can't be removed. It therefore stays pending and a
  // failure is told, although the call itself went well.
  storage.remove.mockRejectedValueOnce(new Error('locked'));
  await restock();
  expect(call.mock.calls).toEqual([[earlier]]);
  expect([stock.state.get().pending, told]).toEqual([earlier, ['操作失败，请重试']]);
});

test('one that another window has stored meanwhile goes first, and the question stays', async () => {
  const { stock, call, store, restock } = await open();
  const earlier = { prize_id: 9, quantity: 1, request_id: 'earlier-1' };
  // Stored after restore() has found nothing, so only the second look just before sending can
  // discover it.
  store.set(KEY, JSON.stringify(earlier));
  await restock();
  // The first press sent one piece of prize 9, which doesn't match the proposed 12 of prize 701.
  // The proposal is still open, and this press sends it.
  await stock.restock();
  expect(call.mock.calls).toEqual([[earlier], [REQUEST]]);
  expect(stock.state.get().intent).toBeNull();
});

test('another account leaves a stored one alone', async () => {
  const { stock, call, store } = await open({ accountKey: 'c@d', stored: JSON.stringify(REQUEST) });
  await stock.restock();
  expect([call.mock.calls, store.has(KEY)]).toEqual([[], true]);
});

// A record without fields, one cut off in the middle, and one whose request id has seven
// characters, one too few.
test.each(['{}', '{"prize', JSON.stringify({ ...REQUEST, request_id: '1234567' })])(
  'the record %s bars it, says so for as long as that lasts, and stays',
  async (stored) => {
    const { stock, call, store, restock } = await open({ stored });
    await restock();
    expect(stock.state.get().failure).toBe('补库存请求记录异常，请联系客服');
    expect([call.mock.calls, store.get(KEY)]).toEqual([[], stored]);
  },
);

// The first three fail the pattern for typed quantities; Number('012') alone would have given 12.
// The last two get past propose(), which checks only the quantity, and must be stopped at the
// saving, before the call.
test.each<[string, (opened: Awaited<ReturnType<typeof open>>) => Promise<void>]>([
  ['of "0"', ({ restock }) => restock('0')],
  ['of "012"', ({ restock }) => restock('012')],
  ['of "1.5"', ({ restock }) => restock('1.5')],
  ['of an odd prize', ({ restock }) => restock('1', { ...PRIZE, id: 1.5 })],
  ['that the store refuses', ({ storage, restock }) => (storage.set.mockRejectedValue(new Error()), restock())],
])('one %s is neither stored nor sent', async (_, attempt) => {
  const opened = await open();
  await attempt(opened);
  expect([opened.store.size, opened.call.mock.calls]).toEqual([0, []]);
});

// Even a success or 62009, which would otherwise clear the record, must leave it for the next
// visit.
describe.each(['the panel has gone', 'the account has changed'])('once %s', (change) => {
  test.each([
    ['a success', { prize_id: 701, stock: 15 }],
    ['62009', refusal(62009)],
    ['a login error', new LoginRequired()],
  ])('an end with %s is silent, and the record stays', async (_, outcome) => {
    const { stock, call, store, account, told, restock } = await open();
    // The change happens during the call, when the request is already stored, so the answer meets
    // a guard that is no longer current.
    call.mockImplementation(async () => {
      if (change === 'the panel has gone') stock.stop();
      else account.allowAccountSessionAccess();
      if (outcome instanceof Error) throw outcome;
      return outcome;
    });
    await restock();
    expect([told, store.has(KEY)]).toEqual([[], true]);
  });
});
