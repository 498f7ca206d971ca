import { nativeApplicationVersion } from 'expo-application';
import { Platform } from 'react-native';

import { getOrCreateDeviceId } from '@/core/account/device-id';
import { getSessionToken } from '@/core/account/session';
import { ApiError } from '@/core/api/api-error';
import { ensureSuccess, isObject } from '@/core/api/envelope';
import { api } from '@/core/api/request';

/** The start waits for these calls, so they get little time. */
const TIMEOUT_MS = 700;

const clickTypes = [
  'none',
  'native_route',
  'post',
  'article',
  'square_dynamic',
  'web_url',
  'third_app',
  'mini_program',
] as const;

export type SplashAdClickAction = {
  type: (typeof clickTypes)[number];
  value: string;
  target?: Record<string, unknown>;
};

export type SplashAd = {
  id: number;
  show_id: string;
  creative_type: 'image';
  image_url: string;
  /** Both count from the moment the picture shows. */
  duration_seconds: number;
  skip_after_seconds: number;
  click_action: SplashAdClickAction;
};

type SplashAdReply = { request_id: string } & ({ has_ad: true; ad: SplashAd } | { has_ad: false; ad: null });

type Sender = { token: string; webid?: string | number };

type SplashAdQuery = Sender & {
  platform: string;
  app_version: string | null;
  install_id: string;
  channel?: string;
  site_id?: string | number;
};

type SplashAdEvent = Sender & {
  event_id: string;
  event_type: 'click';
  ad_id: number;
  show_id: string;
  install_id?: string;
};

const isClickAction = (action: unknown): action is SplashAdClickAction =>
  isObject(action) &&
  clickTypes.includes(action.type as SplashAdClickAction['type']) &&
  typeof action.value === 'string' &&
  (action.target === undefined || (isObject(action.target) && !Array.isArray(action.target)));

const isSplashAd = (ad: unknown): ad is SplashAd =>
  isObject(ad) &&
  typeof ad.id === 'number' &&
  typeof ad.show_id === 'string' &&
  ad.creative_type === 'image' &&
  typeof ad.image_url === 'string' &&
  ad.image_url !== '' &&
  typeof ad.duration_seconds === 'number' &&
  typeof ad.skip_after_seconds === 'number' &&
  isClickAction(ad.click_action);

function sentBy({ token, webid }: Sender, refusal: string) {
  if (!token.trim()) throw new ApiError(refusal);
  return { token: token.trim(), headers: webid ? { webid: String(webid) } : undefined, timeoutMs: TIMEOUT_MS };
}

export async function getSplashAd({ token, webid, ...query }: SplashAdQuery): Promise<SplashAdReply> {
  const sender = sentBy({ token, webid }, '开屏广告请求缺少登录凭证');
  const data = ensureSuccess(await api.get('/api/app/splash-ad', { ...sender, query }), '开屏广告获取失败');
  if (!isObject(data) || typeof data.request_id !== 'string' || typeof data.has_ad !== 'boolean') {
    throw new ApiError('开屏广告数据格式错误');
  }
  if (data.has_ad && !isSplashAd(data.ad)) throw new ApiError('开屏广告 image_url 缺失');
  if (!data.has_ad && data.ad !== null) throw new ApiError('开屏广告数据格式错误');
  return data as SplashAdReply;
}

export async function recordSplashAdEvent({ token, webid, ...event }: SplashAdEvent): Promise<unknown> {
  const sender = sentBy({ token, webid }, '开屏广告事件请求缺少登录凭证');
  return ensureSuccess(await api.post('/api/app/splash-ad/event', event, sender), '开屏广告事件回传失败');
}

/** The ad to show at this start. Ads are for signed-in users of the phone app; no trouble with one is ever told. */
export async function loadStartupAd(): Promise<SplashAd | null> {
  if (Platform.OS === 'web') return null;
  try {
    const [install_id, token] = await Promise.all([getOrCreateDeviceId(), getSessionToken()]);
    const query = { platform: Platform.OS, app_version: nativeApplicationVersion, install_id, token };
    return (await getSplashAd(query)).ad;
  } catch {
    return null;
  }
}
