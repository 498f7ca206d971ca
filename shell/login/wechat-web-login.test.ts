import {
  buildWechatH5AuthorizeUrl,
  buildWechatH5LoginRoute,
  isWechatH5OAuthStateValid,
  resolveWechatH5Config,
  resolveWechatH5RedirectUri,
} from './wechat-web-login';

it.each([
  [{}, '/login'],
  [{ code: ' ' }, '/login'],
  [{ code: ['a', 'b'] }, { pathname: '/login', params: { code: 'a' } }],
  [
    { code: 'a', state: 's' },
    { pathname: '/login', params: { code: 'a', state: 's' } },
  ],
])('carries %j to the login', (link, route) => {
  expect(buildWechatH5LoginRoute(link)).toEqual(route);
});

it('asks WeChat with the parameters in the order it wants', () => {
  const url = buildWechatH5AuthorizeUrl({
    appId: ' wx1 ',
    redirectUri: 'https://talvo.test/a?b=1',
    state: 's&t',
  });
  expect(url).toMatch(
    /\/connect\/oauth2\/authorize\?appid=wx1&redirect_uri=https%3A%2F%2Ftalvo.test%2Fa%3Fb%3D1&response_type=code&scope=snsapi_userinfo&state=s%26t#wechat_redirect$/,
  );
  expect(() => buildWechatH5AuthorizeUrl({ appId: ' ', redirectUri: url })).toThrow('微信 H5 AppID 缺失');
  for (const redirectUri of ['talvo.test/a', 'javascript:alert(1)']) {
    expect(() => buildWechatH5AuthorizeUrl({ appId: 'wx1', redirectUri })).toThrow('微信 H5 回调地址无效');
  }
});

it.each([
  ['s', 's', true],
  ['s', 's ', false],
  ['', '', false],
  [undefined, undefined, false],
])('holds, for the state %j, the answer %j for %s', (expectedState, state, valid) => {
  expect(isWechatH5OAuthStateValid({ expectedState, state })).toBe(valid);
});

it('prefers what the service configured', () => {
  const appConfig = { wxchat_appid: ' ', wxchat_redirect_uri: ' https://a.test ' };
  const build = { environmentAppId: 'wx1', environmentRedirectUri: 'https://b.test' };
  expect(resolveWechatH5Config({ appConfig, ...build })).toEqual({
    appId: 'wx1',
    configuredRedirectUri: 'https://a.test',
  });
  expect(resolveWechatH5Config({ appConfig: {} })).toEqual({ appId: '', configuredRedirectUri: '' });
});

it.each([
  [{ configuredRedirectUri: 'https://a.test/x', origin: 'https://b.test' }, 'https://a.test/x'],
  [{ origin: 'https://b.test', basePath: '//app///web/' }, 'https://b.test/app/web/'],
  [{ origin: 'https://b.test' }, 'https://b.test/'],
  [{ basePath: 'app' }, ''],
])('returns to the right place for %j', (parts, address) => {
  expect(resolveWechatH5RedirectUri(parts)).toBe(address);
});
