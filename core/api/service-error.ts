import { LoginRequired } from '@/core/errors';

import { ApiError } from './api-error';

const phrases = [
  '请先登录',
  '请登录',
  '登录后',
  '需要登录',
  '未登录',
  '缺少登录凭证',
  '缺少登录信息',
  '登录状态已变化',
  '登录账号已变化',
  '登录状态已失效',
  '登录已失效',
  '登录已过期',
  '登录状态异常',
];

/** The service has no code for "sign in first", only texts. Whoever has an error asks for its class instead. */
export function isLoginRequiredError(error: unknown): boolean {
  const message = (error as Partial<Error> | null | undefined)?.message || error || '';
  const text = String(message).replace(/\s/g, '');
  return phrases.some((phrase) => text.includes(phrase));
}

/** The error for what the service said no with, and with which code. */
export function serviceError(text: string, code?: unknown): ApiError {
  const error = isLoginRequiredError(text) ? new LoginRequired(text) : new ApiError(text);
  if (typeof code === 'number' || typeof code === 'string') error.businessCode = code;
  return error;
}
