import { createAccountSessionGuard } from './account/guard';
import type { SessionRecord } from './account/session';
import { ApiError } from './api/api-error';
import { type Deed, createDeeds, failureTitle } from './deeds';
import { LoginRequired, Refusal } from './errors';
import { createLoader } from './loading/loader';
import type { KeyedStorage } from './platform/keyed-storage';
import { reminderOf } from './reminder';

jest.unmock('./second-touch');

const LOST = new ApiError('网络请求失败');
const IN_DOUBT = '可能已经生效，请核对后再试';
const REFUSED = Object.assign(new ApiError('余额不足'), { businessCode: 0 });

function open({ storage, userId = 7 }: { storage?: KeyedStorage; userId?: number } = {}) {
  const account = createAccountSessionGuard();
  account.allowAccountSessionAccess();
  const told = jest.fn();
  const loader = createLoader<string>();
  const ask = jest.fn(async () => 'balance');
  const deeds = createDeeds(told, {
    account,
    openReminder: storage && reminderOf('pay', storage, async () => ({ userId }) as SessionRecord),
  });
  const leave = deeds.attend(() => ({ get: loader.get, readAgain: () => loader.load('quiet', ask) }));
  const pay = (change: Partial<Deed<unknown>> = {}) =>
    deeds.run('pay', { send: async () => 'paid', failed: '支付失败', ...change });
  return { account, told, loader, ask, deeds, leave, pay };
}

const failWith = (error: Error) => async () => {
  throw error;
};

it.each([
  ['a lost answer', { send: failWith(LOST) }, 'unknown', 1],
  ['a slip after the call', { send: failWith(new TypeError('x is undefined')) }, 'unknown', 1],
  ["the service's no", { send: failWith(REFUSED) }, 'refused', 1],
  ["the client's no", { send: failWith(new Refusal('请先登录')) }, 'refused', 0],
  ['a lapsed login', { send: failWith(Object.assign(new LoginRequired(), { businessCode: 0 })) }, 'refused', 0],
  ['a lost upload', { prepare: failWith(LOST) }, 'refused', 0],
  ['a success', {}, 'done', 1],
  ['a success that tells the rest itself', { take: () => {} }, 'done', 0],
  ['a lost answer to what was done', { send: failWith(LOST), isDone: () => true }, 'done', 1],
])('reads again after %s where that may have changed anything', async (_, change, is, readings) => {
  const { ask, pay } = open();
  expect(await pay(change)).toMatchObject({ is, isSeen: true });
  expect(ask).toHaveBeenCalledTimes(readings);
});

it('reads once more where another load has taken the place of that reading', async () => {
  const { loader, ask, pay } = open();
  ask.mockImplementationOnce(async () => {
    void loader.load('refresh', () => new Promise(() => {}));
    return 'balance';
  });
  expect(await pay({ send: failWith(LOST), isDone: () => true })).toMatchObject({ is: 'done' });
});

it('sends nothing more until the user could see what became of a lost answer', async () => {
  const { loader, ask, pay } = open();
  const send = jest.fn(failWith(LOST));
  ask.mockRejectedValueOnce(LOST).mockRejectedValueOnce(LOST);
  const ends = [await pay({ send }), await pay({ send }), await pay({ send })];
  expect(ends.map((end) => end?.is)).toEqual(['unknown', 'unknown', 'refused']);
  expect(send).toHaveBeenCalledTimes(1);

  ask.mockRejectedValueOnce(LOST);
  await pay({ send });
  await loader.load('refresh', ask);
  await pay({ send });
  expect(send).toHaveBeenCalledTimes(3);
});

it.each([
  ['tells of a failure where the reading shows that nothing came of it', false, LOST, '支付失败', '网络请求失败'],
  ['tells of a doubt where nothing shows it', undefined, LOST, '结果待确认', `网络请求失败，${IN_DOUBT}`],
  ['tells of the success where the reading shows it', true, LOST, 'done', '已支付'],
  ['tells of the success where the service refuses to do it twice', true, REFUSED, 'done', '已支付'],
])('%s', async (_, isDone, error, title, text) => {
  const { pay } = open();
  const end = await pay({ send: failWith(error), isDone: () => isDone, done: () => '已支付' });
  expect([end?.is === 'done' ? 'done' : failureTitle(end!, '支付失败'), end?.text]).toEqual([title, text]);
});

it.each([
  ['sends again what is not there', 'sent', {}, 2, 'done'],
  ['sends nothing that has arrived since', 'arrived', {}, 1, 'done'],
  ['sends at once what does no harm', 'arrived', { isHarmless: true }, 2, 'done'],
])('after a lost answer %s', async (_, then, change, times, is) => {
  const { pay } = open();
  const send = jest.fn().mockResolvedValue('paid').mockRejectedValueOnce(LOST);
  let hasArrived = false;
  const deed = { send, isDone: () => hasArrived, ...change };
  await pay(deed);
  hasArrived = then === 'arrived';
  expect(await pay(deed)).toMatchObject({ is });
  expect(send).toHaveBeenCalledTimes(times);
});

it('takes a proof that could not be asked for as a reading that was lost', async () => {
  const { pay } = open();
  const send = jest.fn(failWith(LOST));
  const isDone = jest.fn().mockRejectedValue(LOST);
  const ends = [await pay({ send, isDone }), await pay({ send, isDone })];
  expect(ends.map((end) => end?.text)).toEqual([
    `网络请求失败，${IN_DOUBT}`,
    '上次操作的结果尚未确认，请检查网络后重试',
  ]);
  expect(send).toHaveBeenCalledTimes(1);
});

it('stops once where an earlier press went through unseen, and another is on its way', async () => {
  const { ask, pay } = open();
  const send = jest.fn().mockResolvedValue('paid').mockRejectedValueOnce(LOST);
  ask.mockRejectedValueOnce(LOST);
  await pay({ send, isDone: () => true });
  const ends = [await pay({ send, isDone: () => false }), await pay({ send, isDone: () => false })];
  expect(ends.map((end) => end?.is)).toEqual(['refused', 'done']);
});

it('holds nothing up for what does no harm', async () => {
  const { ask, pay } = open();
  ask.mockRejectedValueOnce(LOST);
  await pay({ send: failWith(LOST), isDone: () => true, isHarmless: true });
  expect(await pay()).toMatchObject({ is: 'done' });
});

it('goes on without its screen, and lets the next one find it', async () => {
  const { told, deeds, leave, pay } = open();
  const upload = Promise.withResolvers<string>();
  const send = jest.fn(failWith(LOST));
  const first = pay({ prepare: () => upload.promise, send });
  leave();
  expect(await pay()).toBeNull();
  upload.resolve('picture.png');
  expect(await first).toMatchObject({ is: 'unknown', isSeen: false });
  expect(send).toHaveBeenCalledWith('picture.png');
  expect(told.mock.calls).toEqual([[expect.objectContaining({ text: `网络请求失败，${IN_DOUBT}` })]]);
  expect(deeds.get().end).toMatchObject({ is: 'unknown' });

  const leaveAgain = deeds.attend(() => null);
  await pay();
  expect(deeds.get().end).toMatchObject({ is: 'done' });
  leaveAgain();
  expect(deeds.get().end).toBeNull();
});

it('has whatever is on show by then read again', async () => {
  const [left, shown] = [open(), open()];
  const end = left.pay();
  left.leave();
  expect(await end).toMatchObject({ isSeen: false });
  expect(shown.ask).toHaveBeenCalledTimes(1);
});

describe('after the app has ended during a deed', () => {
  function createStorage(): KeyedStorage {
    const held = new Map<string, string>();
    return {
      get: async (key) => held.get(key) ?? null,
      set: async (key, value) => void held.set(key, value),
      remove: async (key) => void held.delete(key),
    };
  }
  const never = () => new Promise(() => {});
  const start = async (...[how]: Parameters<typeof open>) => {
    const started = open(how);
    await jest.advanceTimersByTimeAsync(0);
    return started;
  };

  beforeEach(() => void jest.useFakeTimers());
  afterEach(() => void jest.useRealTimers());

  it.each([
    ['before anything was sent', { prepare: never }, null],
    ['while the answer was awaited', { send: never, doubt: '请核对余额' }, '上次操作没有等到结果，请核对余额'],
    ['with its answer lost', { send: failWith(LOST) }, `上次操作没有等到结果，${IN_DOUBT}`],
    ['after a refusal', { send: failWith(REFUSED) }, null],
    ['after a success', {}, null],
  ])('tells the same account what is open: %s', async (_, deed, text) => {
    const storage = createStorage();
    void (await start({ storage })).pay(deed);
    await jest.advanceTimersByTimeAsync(400);
    expect((await start({ storage, userId: 8 })).deeds.get().end).toBeNull();
    const { end } = (await start({ storage })).deeds.get();
    expect(end && { is: end.is, text: end.text }).toEqual(text && { is: 'unknown', text });
  });

  it('sends nothing more before the user could look', async () => {
    const storage = createStorage();
    void (await start({ storage })).pay({ send: never });
    await jest.advanceTimersByTimeAsync(400);
    const { pay } = await start({ storage });
    const send = jest.fn();
    void pay({ send });
    await jest.advanceTimersByTimeAsync(400);
    expect(send).not.toHaveBeenCalled();
  });
});

it('sends nothing for the next account, tells it nothing and does not keep it waiting', async () => {
  const { account, told, deeds, leave, pay } = open();
  const upload = Promise.withResolvers<void>();
  const send = jest.fn();
  const first = pay({ prepare: () => upload.promise, send });
  leave();
  account.blockAccountSessionAccess();
  account.allowAccountSessionAccess();
  expect(deeds.get()).toEqual({ running: null, end: null });
  deeds.attend(() => null);
  const second = Promise.withResolvers<string>();
  const next = pay({ send: () => second.promise });
  upload.resolve();
  expect(await first).toBeNull();
  expect([send, told].map((mock) => mock.mock.calls)).toEqual([[], []]);
  expect(deeds.get().running).toBe('pay');
  second.resolve('paid');
  expect(await next).toMatchObject({ is: 'done', result: 'paid' });
});

it.each([
  ['holds the buttons until the second touch of a double tap is over', {}, 'pay'],
  ['leaves a stepper free for the next press', { repeats: true }, null],
])('%s', async (_, change, running) => {
  jest.useFakeTimers();
  const { deeds, pay } = open();
  void pay(change);
  await jest.advanceTimersByTimeAsync(399);
  expect(deeds.get().running).toBe(running);
  await jest.advanceTimersByTimeAsync(1);
  expect(deeds.get()).toMatchObject({ running: null, end: { is: 'done' } });
});

it('ends what a phone never answers', async () => {
  jest.useFakeTimers();
  const { pay } = open();
  const end = pay({ send: () => new Promise(() => {}) });
  await jest.advanceTimersByTimeAsync(300_000);
  expect(await end).toMatchObject({ is: 'unknown', text: `支付失败，${IN_DOUBT}` });
});
