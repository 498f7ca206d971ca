import { AccountChanged } from '@/core/errors';

import { isLoginRequiredError } from './login-required';

it.each([
  ['请 先 登\n录', true],
  [new Error('您的登录已过期，请重试'), true],
  [{ message: '缺少登录凭证' }, true],
  [new AccountChanged(), true],
  [new Error('网络请求失败'), false],
  [new Error('登录失败'), false],
  [null, false],
  [401, false],
])('%p asks for a login: %p', (error, expected) => {
  expect(isLoginRequiredError(error)).toBe(expected);
});
