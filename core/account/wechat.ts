/*
 * Signs in or binds an account through WeChat, in the app and in the browser. In the app,
 * registration comes first, then WeChat is asked for a code, which is sent on either to log in or
 * to bind. In the browser, a code leads either to a session or to a profile that has to be sent
 * again with a phone number and an SMS code. Sessions are returned, not stored.
 */
import { accountPost } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import { ensureSuccess } from '@/core/api/envelope';
import { type Unread, asRecord } from '@/core/api/readers';
import { api } from '@/core/api/request';
import { singleFlight } from '@/core/async';
import { LoginRequired, Refusal } from '@/core/errors';
import { WechatNative } from '@/core/platform/wechat-native';
import { settings } from '@/core/settings';

import { readInviteReferrerId } from './invite-referrer';
import { type SessionRecord, getSessionToken, normalizeSessionPayload } from './session';

/**
 * Turns true only when a registration resolved to true; after false or a rejection the next call
 * tries again.
 */
let registered = false;

/** Registers the app with WeChat, once a run; false where the app has no WeChat module. */
export const ensureWechatRegistered = singleFlight(async () => {
  if (!WechatNative?.registerApp || !WechatNative.sendAuthRequest) return false;
  const { wechatAppId, wechatUniversalLink } = settings;
  // An empty universal link is passed as undefined, not as "".
  registered ||= await WechatNative.registerApp(wechatAppId, wechatUniversalLink || undefined);
  return registered;
});

async function askWechatForCode(state: 'wechat_login' | 'wechat_bind'): Promise<string> {
  if (!WechatNative?.sendAuthRequest) {
    throw new Refusal('当前环境未接入微信原生模块，请使用真机或自定义开发客户端');
  }
  // A rejected registration ends the attempt here, before WeChat is asked for a code.
  await ensureWechatRegistered();
  const result = await WechatNative.sendAuthRequest('snsapi_userinfo', state);
  const code = result?.code?.trim();
  if (!code) throw new Refusal('微信授权未返回 code');
  return code;
}

async function submitWechatLoginCode(code: string) {
  const payload = await api.post('/api/login/wxapp_login', { code, platform: 'App' });
  return { code, session: normalizeSessionPayload(payload), payload };
}

export const loginWithWechatAppCode = async () => submitWechatLoginCode(await askWechatForCode('wechat_login'));

export async function bindWechatApp(options: { token?: string | null } = {}) {
  // Settled before WeChat opens, so the binding is sent for the account that began it, even if
  // another signs in meanwhile. Only null or undefined falls back to the stored session.
  const token = options.token ?? (await getSessionToken());
  if (!token) throw new LoginRequired('请先登录后再绑定微信');
  const code = await askWechatForCode('wechat_bind');
  return accountPost('/api/user/wx_app_bd', { code }, '微信绑定失败', { token });
}

/** What WeChat tells of a user who still has to name a phone number. It goes back to the service as it came. */
type WechatProfile = Unread<'nickname' | 'city' | 'email' | 'sex' | 'avatar'>;

type WechatH5Outcome = { type: 'session'; session: SessionRecord } | { type: 'phoneBinding'; profile: WechatProfile };

/** Signs in with the code that WeChat's own browser hands to the page. */
export async function loginWithWechatH5Code(input: { code?: string }): Promise<WechatH5Outcome> {
  const code = input.code?.trim();
  if (!code) throw new ApiError('微信授权码缺失');
  const reply = await api.post('/api/login/h5wxcode', { code });
  // Success is checked before the token is looked for; otherwise a refused code would pass for a
  // user who still has to name a phone number.
  const data = asRecord(ensureSuccess(reply, '微信授权登录失败'));
  if (data?.login_token) return { type: 'session', session: normalizeSessionPayload(reply) };
  // Without usable data the five fields are undefined, and the outcome is still a phone binding.
  const { nickname, city, email, sex, avatar } = data ?? {};
  return { type: 'phoneBinding', profile: { nickname, city, email, sex, avatar } };
}

export async function requestWechatH5SmsCode(phone: string) {
  const mobile = phone.trim();
  if (!mobile) throw new ApiError('手机号缺失');
  // The same address as for the login screen's code, but marked with an `event` instead of a
  // `sign`.
  return ensureSuccess(await api.post('/api/login/sendsms', { mobile, event: 'mobilelogin' }), '验证码发送失败');
}

type PhoneBinding = { mobile: string; code: string; profile: WechatProfile };

export async function loginWithWechatH5Phone(input: PhoneBinding): Promise<SessionRecord> {
  const mobile = input.mobile.trim();
  const code = input.code.trim();
  if (!mobile) throw new ApiError('手机号缺失');
  if (!code) throw new ApiError('短信验证码缺失');
  const { nickname, city, email, sex, avatar } = input.profile;
  const body = { mobile, code, nickname, city, email, sex, avatar, daren_id: await readInviteReferrerId() };
  // The profile is used twice: the service gets it in the body, and it fills what the reply leaves
  // empty. A reply with nickname "" and a profile with '小满' give a session named '小满'.
  return normalizeSessionPayload(await api.post('/api/login/mobileLogin_wxcode', body), input.profile);
}
