import { getSessionToken } from '@/core/account/session';
import { api } from '@/core/api/request';

import { getSplashAd, loadStartupAd } from './splash-ad';
import { resolveSplashAdClick } from './splash-ad-click';

jest.mock('@/core/api/request');
jest.mock('@/core/account/device-id', () => ({ getOrCreateDeviceId: async () => 'device' }));
jest.mock('@/core/account/session', () => ({ getSessionToken: jest.fn(async () => 'token') }));

const click_action = { type: 'none', value: '' } as const;
const ad = {
  id: 3,
  show_id: 's',
  creative_type: 'image',
  image_url: 'https://files.example/a.png',
  duration_seconds: 5,
  skip_after_seconds: 3,
  click_action,
};

const answer = (data: unknown) => jest.mocked(api.get).mockResolvedValue({ code: 1, data });

it.each([
  ['no ad', { request_id: 'r', has_ad: false, ad: null }, null],
  ['a sound ad', { request_id: 'r', has_ad: true, ad }, null],
  ['an ad that should not be', { request_id: 'r', has_ad: false, ad }, '开屏广告数据格式错误'],
  ['no request id', { has_ad: false, ad: null }, '开屏广告数据格式错误'],
  ['a video', { request_id: 'r', has_ad: true, ad: { ...ad, creative_type: 'video' } }, '开屏广告 image_url 缺失'],
  ['no picture', { request_id: 'r', has_ad: true, ad: { ...ad, image_url: '' } }, '开屏广告 image_url 缺失'],
  [
    'a text for a time',
    { request_id: 'r', has_ad: true, ad: { ...ad, duration_seconds: '5' } },
    '开屏广告 image_url 缺失',
  ],
  [
    'a list for a target',
    { request_id: 'r', has_ad: true, ad: { ...ad, click_action: { ...click_action, target: [] } } },
    '开屏广告 image_url 缺失',
  ],
])('judges a reply with %s', async (_, data, refusal) => {
  answer(data);
  const reply = getSplashAd({ platform: 'android', app_version: '1.0.0', install_id: 'device', token: 'token' });
  if (refusal) await expect(reply).rejects.toThrow(refusal);
  else expect(await reply).toBe(data);
});

it('starts without an ad when anything goes wrong, and asks for none without a session', async () => {
  answer({ request_id: 'r', has_ad: true, ad });
  expect(await loadStartupAd()).toBe(ad);

  jest.mocked(api.get).mockRejectedValue(new Error('请求超时'));
  expect(await loadStartupAd()).toBeNull();

  jest.mocked(api.get).mockClear();
  jest.mocked(getSessionToken).mockResolvedValue('');
  expect(await loadStartupAd()).toBeNull();
  expect(api.get).not.toHaveBeenCalled();
});

const web = 'https://shop.example/a';
const finish = { kind: 'finish' };
const app = { kind: 'third_app', scheme: null, universalLink: null, fallbackUrl: null };
const post = { kind: 'native_route', href: { pathname: '/circle/details', params: { id: '9' } } };
const miniProgram = { app_id: 'wx1', path: '/pages/a', env_version: 'release' };

it.each([
  ['none', '', undefined, finish],
  ['article', '12', undefined, finish],
  [
    'native_route',
    ' /events/detail?id=7&from=//ad ',
    undefined,
    { kind: 'native_route', href: '/events/detail?id=7&from=//ad' },
  ],
  ['native_route', '/events/', undefined, finish],
  ['native_route', '/me', undefined, finish],
  ['native_route', '//evil.example/events', undefined, finish],
  ['native_route', '/\\evil.example/events', undefined, finish],
  ['native_route', 'https://evil.example/events', undefined, finish],
  ['post', '', { id: 9 }, post],
  ['square_dynamic', '', { id: 9 }, post],
  ['post', '', { id: '9' }, finish],
  ['post', '', { id: 0 }, finish],
  ['web_url', ` ${web} `, undefined, { kind: 'web_url', url: web }],
  ['web_url', 'javascript:alert(1)', undefined, finish],
  ['web_url', 'https://', undefined, finish],
  [
    'third_app',
    '',
    { scheme: 'Game+1://room/2', fallback_url: web },
    { ...app, scheme: 'Game+1://room/2', fallbackUrl: web },
  ],
  ['third_app', '', { scheme: 'Intent://x#Intent;end', universal_link: web }, { ...app, universalLink: web }],
  ['third_app', '', { scheme: 'file:///data/a', fallback_url: 'ftp://a.example' }, finish],
  [
    'mini_program',
    '',
    miniProgram,
    { kind: 'mini_program', appId: 'wx1', path: '/pages/a', envVersion: 'release', fallbackUrl: null },
  ],
  ['mini_program', '', { ...miniProgram, env_version: 'beta' }, finish],
  ['mini_program', '', undefined, finish],
] as const)('resolves a tap on %s %s %j', (type, value, target, expected) => {
  expect(resolveSplashAdClick({ type, value, target })).toEqual(expected);
});
