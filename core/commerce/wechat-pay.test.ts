import { AppState, type AppStateStatus } from 'react-native';

import type { WechatPayResult } from '@/core/platform/wechat-native';

import { NO_ANSWER, awaitWechatPay } from './wechat-pay';

const listen = jest.spyOn(AppState, 'addEventListener');

function pay() {
  const remove = jest.fn();
  let move!: (state: AppStateStatus) => void;
  listen.mockImplementation((_, listener) => {
    move = listener as typeof move;
    return { remove };
  });
  let answer!: (result: WechatPayResult) => void;
  let fail!: (error: Error) => void;
  const payment = new Promise<WechatPayResult>((resolve, reject) => {
    answer = resolve;
    fail = reject;
  });
  const takeLateSuccess = jest.fn();
  const ended = jest.fn();
  awaitWechatPay(payment, takeLateSuccess).then(ended, ended);
  return { move, answer, fail, takeLateSuccess, ended, remove };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it.each([
  [{ errCode: 0 }, 1],
  [{ errCode: -1 }, 0],
  [undefined, 0],
])('ends after some silence in front, and takes %j after it %i times as a success', async (late, successes) => {
  const { move, answer, takeLateSuccess, ended } = pay();
  move('background');
  await jest.advanceTimersByTimeAsync(100_000);
  move('active');
  await jest.advanceTimersByTimeAsync(4_000);
  // Back in WeChat for another look.
  move('background');
  await jest.advanceTimersByTimeAsync(60_000);
  move('active');
  await jest.advanceTimersByTimeAsync(4_999);
  expect(ended).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(ended.mock.calls).toEqual([[NO_ANSWER]]);

  answer(late);
  await jest.advanceTimersByTimeAsync(0);
  expect(takeLateSuccess).toHaveBeenCalledTimes(successes);
});

it('ends before the payment itself would be given up, and then still hears of a success', async () => {
  const { move, answer, takeLateSuccess, ended } = pay();
  move('background');
  await jest.advanceTimersByTimeAsync(240_000);
  expect(ended.mock.calls).toEqual([[NO_ANSWER]]);
  answer({ errCode: 0 });
  await jest.advanceTimersByTimeAsync(0);
  expect(takeLateSuccess).toHaveBeenCalledTimes(1);
});

it("hands on WeChat's own answer, and watches no longer than that", async () => {
  const paid = pay();
  paid.move('active');
  paid.answer({ errCode: 0 });
  const failed = pay();
  failed.fail(new Error('微信未响应'));
  await jest.advanceTimersByTimeAsync(60_000);
  expect(paid.ended.mock.calls).toEqual([[{ errCode: 0 }]]);
  expect(failed.ended.mock.calls).toEqual([[new Error('微信未响应')]]);
  for (const { remove, takeLateSuccess } of [paid, failed]) {
    expect(remove).toHaveBeenCalledTimes(1);
    expect(takeLateSuccess).not.toHaveBeenCalled();
  }
});
