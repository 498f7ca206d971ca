import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';

import { AppConfigStore } from '@/core/api/app-config';
import { api } from '@/core/api/request';
import { leavePage, pageUserAgent } from '@/core/platform/browser-page';

import { finishLogin } from './finish-login';
import { LoginScreen } from './login-screen';

const mockStored = new Map<string, string>();
jest.mock('@/core/platform/storage', () => ({
  getPlatformStorageItem: async (key: string) => mockStored.get(key) ?? null,
  setPlatformStorageItem: async (key: string, value: string) => void mockStored.set(key, value),
  deletePlatformStorageItem: async (key: string) => void mockStored.delete(key),
}));
jest.mock('@/core/platform/browser-page', () => ({
  pageAddress: () => 'https://talvo.test/login',
  pageUserAgent: jest.fn(),
  leavePage: jest.fn(),
}));
jest.mock('./finish-login');

const post = jest.spyOn(api, 'post');
const signedIn = { code: 1, data: { login_token: 'ada' } };
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const agree = () => fireEvent.press(screen.getByRole('checkbox'));

/** Every call is a page of its own. */
async function open(query: string) {
  await renderRouter({ login: LoginScreen }, { initialUrl: `/login?${query}` });
  await act(() => jest.advanceTimersByTimeAsync(0));
}

/** Gives the state that WeChat sends back. */
async function leaveForWechat() {
  await open('returnUrl=/mall');
  await press('微信登录');
  expect(screen.getByRole('alert')).toHaveTextContent('请先阅读并同意用户协议和隐私政策');
  await agree();
  await press('微信登录');
  expect(leavePage).toHaveBeenCalledTimes(1);
  const asked = new URL(jest.mocked(leavePage).mock.calls[0]![0]).searchParams;
  expect([asked.get('appid'), asked.get('redirect_uri')]).toEqual(['wx1', 'https://talvo.test/']);
  await screen.unmount();
  return asked.get('state');
}

beforeEach(() => {
  jest.clearAllMocks();
  mockStored.clear();
  post.mockResolvedValue(signedIn);
  jest.mocked(pageUserAgent).mockReturnValue('MicroMessenger/8');
  AppConfigStore.setAppConfig({ wxchat_appid: 'wx1' });
});

it.each([
  ['', 'wx1'],
  ['Firefox', 'wx1'],
  ['MicroMessenger/8', ''],
])('offers no WeChat in the browser %j with the app id %j', async (userAgent, wxchat_appid) => {
  jest.mocked(pageUserAgent).mockReturnValue(userAgent);
  AppConfigStore.setAppConfig({ wxchat_appid });
  await open('');
  expect(screen.queryByText('微信登录')).toBeNull();
});

it('signs in with the answer to its own question only, and once', async () => {
  const state = await leaveForWechat();
  for (const query of ['code=theirs&state=other', `code=own&state=${state}`, `code=again&state=${state}`]) {
    await open(query);
    expect(screen.queryByText('微信登录失败，请重试') === null).toBe(query.includes('own'));
    await screen.unmount();
  }
  expect(post.mock.calls).toEqual([['/api/login/h5wxcode', { code: 'own' }]]);
  expect(jest.mocked(finishLogin).mock.calls).toEqual([[expect.objectContaining({ loginToken: 'ada' }), '/mall']]);
});

it('asks somebody new for a phone number, and sends it with the profile', async () => {
  const state = await leaveForWechat();
  post.mockResolvedValueOnce({ code: 1, data: { nickname: '小满' } });
  await open(`code=own&state=${state}`);
  expect(screen.getByText('微信授权已完成，请绑定手机号')).toBeVisible();

  await fireEvent.changeText(screen.getByLabelText('请输入手机号'), '138');
  await press('获取验证码');
  await fireEvent.changeText(screen.getByLabelText('请输入验证码'), '42');
  await agree();
  await press('登 录');
  expect(post.mock.calls.slice(1)).toEqual([
    ['/api/login/sendsms', { mobile: '138', event: 'mobilelogin' }],
    ['/api/login/mobileLogin_wxcode', expect.objectContaining({ mobile: '138', code: '42', nickname: '小满' })],
  ]);
  expect(finishLogin).toHaveBeenCalledWith(expect.objectContaining({ loginToken: 'ada' }), '/mall');
});
