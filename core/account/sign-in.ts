/*
 * Turns phone sign-ins into requests and their replies into session records. Code, password and
 * registration share one call, and registration adds the platform and the stored invite referrer.
 * Test accounts take the password way, with the user name sent as the mobile number.
 */
import { Platform } from 'react-native';

import { ApiError } from '@/core/api/api-error';
import { ensureSuccess } from '@/core/api/envelope';
import { SITE_ENV } from '@/core/api/environment';
import { api } from '@/core/api/request';

import { readInviteReferrerId } from './invite-referrer';
import { type SessionRecord, normalizeSessionPayload } from './session';

// None of these calls stores anything: `completeAccountLogin` commits the session they return.

const LOGIN_SCREEN_SIGN = '22';

export const requestSmsCode = async (mobile: string, sign = LOGIN_SCREEN_SIGN) =>
  ensureSuccess(await api.post('/api/login/sendsms', { mobile, sign }), '验证码发送失败');

/**
 * A reply without a token throws while it is normalized, so callers get a usable session or a
 * rejection.
 */
const mobileLogin = async (body: Record<string, string>): Promise<SessionRecord> =>
  normalizeSessionPayload(await api.post('/api/login/mobileLogin', body));

/** Signs in, and registers a number that has no account yet. */
export const registerWithPhoneCode = async ({ mobile, code }: { mobile: string; code: string }) =>
  mobileLogin({ mobile, code, platform: Platform.OS, daren_id: await readInviteReferrerId() });

export const loginWithCode = ({ mobile, code }: { mobile: string; code: string }) => mobileLogin({ mobile, code });

export const loginWithPassword = ({ mobile, password }: { mobile: string; password: string }) =>
  mobileLogin({ mobile, password });

export const isTestAccountLoginEnabled = () => SITE_ENV === 'dev';

export async function loginWithTestAccount({ username, password }: { username: string; password: string }) {
  // Checked here too, so a caller that never asked whether test accounts are enabled still sends
  // nothing.
  if (!isTestAccountLoginEnabled()) throw new ApiError('当前环境不支持测试账号登录');
  const mobile = username.trim();
  if (!mobile || !password) throw new ApiError('请输入测试账号和密码');
  return loginWithPassword({ mobile, password });
}

/**
 * Goes by words in the message, so a service text worded differently gives false.
 */
export const isMissingAccountError = (error: unknown) =>
  error instanceof Error && /没有该账号|新用户|未注册|不存在/.test(error.message);
