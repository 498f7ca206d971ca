/*
 * Checks registration, app login, binding and in-browser login with the native WeChat module and
 * the API mocked. The tests share the state of './wechat': once the first has registered, the
 * later ones go straight to asking for a code. Their order therefore matters.
 */
import { api, request } from '@/core/api/request';
import { WechatNative } from '@/core/platform/wechat-native';

import { bindWechatApp, ensureWechatRegistered, loginWithWechatAppCode, loginWithWechatH5Code } from './wechat';

jest.mock('@/core/api/request');
jest.mock('@/core/platform/wechat-native', () => ({
  WechatNative: { registerApp: jest.fn(), sendAuthRequest: jest.fn() },
}));

const post = jest.mocked(api.post);
const registerApp = jest.mocked(WechatNative!.registerApp!);
const sendAuthRequest = jest.mocked(WechatNative!.sendAuthRequest!);

it('registers with WeChat once, and anew after a failure', async () => {
  // The queue holds a rejection, false and true. Only true is remembered, so each of the first two
  // is followed by a new attempt.
  registerApp.mockRejectedValueOnce(new Error('no WeChat')).mockResolvedValueOnce(false);
  registerApp.mockResolvedValueOnce(true);
  await expect(ensureWechatRegistered()).rejects.toThrow('no WeChat');
  expect(await ensureWechatRegistered()).toBe(false);
  // Both calls share one running registration and use up one queued answer; the call after them
  // finds the remembered result, which keeps the total at three.
  expect(await Promise.all([ensureWechatRegistered(), ensureWechatRegistered()])).toEqual([true, true]);
  expect(await ensureWechatRegistered()).toBe(true);
  expect(registerApp).toHaveBeenCalledTimes(3);
});

it('signs in with the code that WeChat gives', async () => {
  sendAuthRequest.mockResolvedValueOnce({ code: ' ' }).mockResolvedValueOnce({ code: ' c1 ' });
  await expect(loginWithWechatAppCode()).rejects.toThrow('微信授权未返回 code');
  expect(post).not.toHaveBeenCalled();

  post.mockResolvedValueOnce({ code: 1, data: { login_token: 't' } });
  expect(await loginWithWechatAppCode()).toMatchObject({ code: 'c1', session: { loginToken: 't' } });
});

it('binds WeChat only to a signed-in account', async () => {
  sendAuthRequest.mockClear();
  // An empty token counts as given, so no stored session is read and the refusal comes before
  // WeChat is opened.
  await expect(bindWechatApp({ token: '' })).rejects.toThrow('请先登录后再绑定微信');
  expect(sendAuthRequest).not.toHaveBeenCalled();

  sendAuthRequest.mockResolvedValueOnce({ code: 'c2' });
  // Binding goes through `request` rather than `api.post`, so this is the mock that has to answer.
  jest.mocked(request).mockResolvedValueOnce({ code: 0, msg: '该微信已绑定' });
  await expect(bindWechatApp({ token: 't' })).rejects.toThrow('该微信已绑定');
});

it.each([
  [{ login_token: 't' }, { type: 'session', session: expect.objectContaining({ loginToken: 't' }) }],
  [
    { nickname: '小满', sex: 2, openid: 'o' },
    { type: 'phoneBinding', profile: { nickname: '小满', sex: 2 } },
  ],
])('takes an in-browser reply of %j', async (data, outcome) => {
  post.mockResolvedValueOnce({ code: 1, data });
  expect(await loginWithWechatH5Code({ code: 'c' })).toEqual(outcome);
});
