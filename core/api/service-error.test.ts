import { AccountChanged, LoginRequired } from '@/core/errors';

import { isLoginRequiredError, serviceError } from './service-error';

it.each([
  ['请 先 登\n录', true],
  [new Error('您的登录已过期，请重试'), true],
  [{ message: '缺少登录凭证' }, true],
  [new LoginRequired(), true],
  [new AccountChanged(), true],
  [new Error('网络请求失败'), false],
  [new Error('登录失败'), false],
  [null, false],
  [401, false],
])('%p asks for a login: %p', (error, expected) => {
  expect(isLoginRequiredError(error)).toBe(expected);
});

it('gives "sign in first" a class of its own, and keeps its words and code', () => {
  const refusal = serviceError('请先登录后购买', 0);
  expect(refusal).toBeInstanceOf(LoginRequired);
  expect(refusal).toMatchObject({ message: '请先登录后购买', businessCode: 0 });
  expect(serviceError('余额不足', 0)).not.toBeInstanceOf(LoginRequired);
});
