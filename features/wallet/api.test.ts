/*
 * Checks the platform calls against a mocked request layer while the real account guard stays in
 * use. The cases cover what reaches the service, what is refused before sending, and which error
 * wins when the account changes during a call.
 */
import { allowAccountSessionAccess, blockAccountSessionAccess } from '@/core/account/guard';
import { api } from '@/core/api/request';

import { checkinPlatform, drawPlatformLottery, getPlatformLotteryResult } from './api';

// Jest lifts these mocks above the imports, so the calls under test already load the mocked
// modules.
jest.mock('@/core/api/request', () => ({ api: { get: jest.fn(), post: jest.fn() } }));
// The id is the text '42' while the tests pass the number 42, so the comparison must not depend on
// the type. A plain function also survives the reset below.
jest.mock('@/core/account/session', () => ({ readSession: async () => ({ loginToken: 'token', userId: '42' }) }));

const service = jest.mocked(api);

beforeEach(() => {
  jest.resetAllMocks();
  // Opens the session again, since the last test leaves it blocked.
  allowAccountSessionAccess();
});

it('asks the version of the stored draw, and keeps the code of a refusal as it came', async () => {
  service.get.mockResolvedValue({ code: '35001' });
  await expect(getPlatformLotteryResult('request-1', 42, 2)).rejects.toMatchObject({
    message: '活动处理失败，请稍后重试',
    businessCode: '35001',
  });
  expect(service.get.mock.calls).toEqual([
    ['/api/v2/PlatformActivity/lotteryResult', { query: { request_id: 'request-1' }, token: 'token' }],
  ]);
});

it('sends no draw under an unknown version, for another user, or across a change of account', async () => {
  await expect(drawPlatformLottery('request-1', 42, 4)).rejects.toThrow('抽奖接口版本无法识别，请联系客服确认');
  await expect(drawPlatformLottery('request-1', 43)).rejects.toThrow('登录账号已变化，请重新进入');
  // Not awaited, so that the account changes while the call is still under way.
  const draw = drawPlatformLottery('request-1', 42);
  allowAccountSessionAccess();
  await expect(draw).rejects.toThrow('请先登录');
  // Covers all three attempts: each was stopped before a request left.
  expect(service.post).not.toHaveBeenCalled();
});

it('takes no list for a record, and no reply at all once the account has gone', async () => {
  service.post.mockResolvedValueOnce({ code: 1, data: [] });
  await expect(checkinPlatform()).rejects.toThrow('活动返回数据不完整，请刷新重试');

  service.post.mockImplementationOnce(async () => {
    // The session ends before the reply is handed back, and its error must win over the refusal
    // code in that reply.
    blockAccountSessionAccess();
    return { code: 35001 };
  });
  await expect(checkinPlatform()).rejects.toThrow('登录状态已变化，请重新进入');
});
