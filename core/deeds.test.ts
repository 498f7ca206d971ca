import { createAccountSessionGuard } from './account/guard';
import { ApiError } from './api/api-error';
import { type Deed, createDeeds } from './deeds';
import { Refusal } from './errors';
import { createLoader } from './loading/loader';

jest.unmock('./second-touch');

const LOST = new ApiError('网络请求失败');
const REFUSED = Object.assign(new ApiError('余额不足'), { businessCode: 0 });

function open() {
  const account = createAccountSessionGuard();
  account.allowAccountSessionAccess();
  const told = jest.fn();
  const loader = createLoader<string>();
  const ask = jest.fn(async () => 'balance');
  const deeds = createDeeds(told, account);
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
  expect(ends.map((end) => end?.is)).toEqual(['unknown', 'refused', 'refused']);
  expect(send).toHaveBeenCalledTimes(1);

  ask.mockRejectedValueOnce(LOST);
  await pay({ send });
  await loader.load('refresh', ask);
  await pay({ send });
  expect(send).toHaveBeenCalledTimes(3);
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
  expect(told.mock.calls).toEqual([[expect.objectContaining({ text: '网络请求失败' })]]);
  expect(deeds.get().end).toMatchObject({ is: 'unknown' });

  const leaveAgain = deeds.attend(() => null);
  await pay();
  expect(deeds.get().end).toMatchObject({ is: 'done' });
  leaveAgain();
  expect(deeds.get().end).toBeNull();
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
  expect(await end).toMatchObject({ is: 'unknown', text: '支付失败' });
});
