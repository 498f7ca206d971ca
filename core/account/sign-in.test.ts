/*
 * Checks the phone sign-in calls with the API mocked and a Map in place of storage, so what counts
 * is the body that is sent. The invite test depends on order: it registers once before a referrer
 * is captured and once after. The others cover the test-account gate and the reading of error
 * texts.
 */
import { api } from '@/core/api/request';
import { setPlatformStorageItem } from '@/core/platform/storage';

import { captureInviteReferrerId } from './invite-referrer';
import { isMissingAccountError, loginWithTestAccount, registerWithPhoneCode } from './sign-in';

jest.mock('@/core/api/request');
jest.mock('@/core/platform/storage', () => {
  // Made inside the factory because jest lifts the mock above the imports, where a constant of
  // this file would not be ready.
  const kept = new Map<string, string>();
  return {
    getPlatformStorageItem: async (key: string) => kept.get(key) ?? null,
    setPlatformStorageItem: jest.fn(async (key: string, value: string) => void kept.set(key, value)),
  };
});

const post = jest.mocked(api.post);

it('registers a phone number with whoever invited the user', async () => {
  post.mockResolvedValue({ code: 1, data: { login_token: 't', user_id: 7 } });
  const phone = { mobile: '13800000000', code: '1234' };
  expect(await registerWithPhoneCode(phone)).toMatchObject({ loginToken: 't', userId: 7 });
  const uninvited = { ...phone, platform: 'android', daren_id: '' };
  expect(post).toHaveBeenLastCalledWith('/api/login/mobileLogin', uninvited);

  await captureInviteReferrerId(' 42 ');
  // Blank and absent ids write nothing, so '42' stays and storage is set once.
  await captureInviteReferrerId('  ');
  await captureInviteReferrerId(undefined);
  await registerWithPhoneCode(phone);
  expect(post.mock.lastCall?.[1]).toMatchObject({ daren_id: '42' });
  expect(setPlatformStorageItem).toHaveBeenCalledTimes(1);
});

it('offers no test accounts outside the development environment', async () => {
  post.mockClear();
  await expect(loginWithTestAccount({ username: 'a', password: 'b' })).rejects.toThrow('当前环境不支持测试账号登录');
  expect(post).not.toHaveBeenCalled();
});

// The bare string has matching words but is no Error, so it doesn't count.
it.each([
  [new Error('该手机号未注册'), true],
  [new Error('验证码错误'), false],
  ['未注册', false],
])('knows a missing account by %p', (error, missing) => {
  expect(isMissingAccountError(error)).toBe(missing);
});
