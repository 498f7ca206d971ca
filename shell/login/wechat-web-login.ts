import type { Href } from 'expo-router';

import { normalizeRouteParam } from '@/core/account/login-return';
import type { AppConfig } from '@/core/api/app-config';
import { readText } from '@/core/api/envelope';
import { Refusal } from '@/core/errors';
import { parseWebAddress } from '@/core/platform/wechat-browser';
import { settings } from '@/core/settings';

export { isWechatH5Browser } from '@/core/platform/wechat-browser';

type RouteParameter = string | string[] | undefined;

/** Carries what WeChat sent back with the start link to the login. */
export function buildWechatH5LoginRoute(link: { code?: RouteParameter; state?: RouteParameter }): Href {
  const code = normalizeRouteParam(link.code);
  const state = normalizeRouteParam(link.state);
  if (!code && !state) return '/login';
  return { pathname: '/login', params: { ...(code && { code }), ...(state && { state }) } };
}

type Authorization = { appId: string; redirectUri: string; state?: string };

export function buildWechatH5AuthorizeUrl({ appId, redirectUri, state }: Authorization): string {
  const appid = readText(appId);
  if (!appid) throw new Refusal('微信 H5 AppID 缺失');
  const redirect = parseWebAddress(readText(redirectUri));
  if (!redirect) throw new Refusal('微信 H5 回调地址无效');

  const query = new URLSearchParams({
    appid,
    redirect_uri: redirect.href,
    response_type: 'code',
    scope: 'snsapi_userinfo',
    ...(state && { state }),
  });
  return `${settings.wechatAuthorizeAddress}?${query}#wechat_redirect`;
}

/** A reply to a question that this page never asked carries another state, or none. */
export function isWechatH5OAuthStateValid(answer: { expectedState: unknown; state: unknown }): boolean {
  return readText(answer.expectedState) !== '' && answer.state === answer.expectedState;
}

type WebLoginSettings = { appConfig: AppConfig; environmentAppId?: string; environmentRedirectUri?: string };

/** What the service tells wins over what the build was told. */
export function resolveWechatH5Config({ appConfig, environmentAppId, environmentRedirectUri }: WebLoginSettings) {
  return {
    appId: readText(appConfig.wxchat_appid) || readText(environmentAppId),
    configuredRedirectUri: readText(appConfig.wxchat_redirect_uri) || readText(environmentRedirectUri),
  };
}

type RedirectParts = { configuredRedirectUri?: string; origin?: string; basePath?: string };

export function resolveWechatH5RedirectUri({ configuredRedirectUri, origin, basePath }: RedirectParts): string {
  const configured = readText(configuredRedirectUri);
  if (configured || !origin) return configured;
  const path = (basePath ?? '').split('/').filter(Boolean).join('/');
  return new URL(path ? `/${path}/` : '/', origin).href;
}
