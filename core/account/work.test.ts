/*
 * Checks that account work begins, and hands over a reply, only while the same account stays
 * signed in. Each `start` makes its own guard and a reader that keeps giving one fixed session, so
 * account changes are played by the guard alone. Allowing access again counts as such a change,
 * even with the same session behind it.
 */
import { AccountChanged, LoginRequired } from '@/core/errors';

import { createAccountSessionGuard } from './guard';
import type { SessionRecord } from './session';
import { createAccountWork } from './work';

const ada: SessionRecord = { loginToken: 'ada', userId: '1', nickname: '', avatar: '', openId: '' };

function start(session: SessionRecord | null = ada) {
  const guard = createAccountSessionGuard();
  guard.allowAccountSessionAccess();
  return { guard, ...createAccountWork({ ...guard, readSession: async () => session }) };
}

it('calls with the token of whoever is signed in, or of the one user that is meant', async () => {
  const { callAsAccount } = start();
  const call = async (token: string) => `for ${token}`;
  expect(await callAsAccount(call)).toBe('for ada');
  // The stored id is the text '1' and this one a number; they match because both are compared as
  // text.
  expect(await callAsAccount(call, { userId: 1 })).toBe('for ada');
});

it.each([
  ['nobody is signed in', null, {}, LoginRequired],
  ['another user is meant', ada, { userId: 2 }, AccountChanged],
])('sends nothing where %s', async (_, session, terms, refusal) => {
  const call = jest.fn();
  const { callAsAccount } = start(session);
  await expect(callAsAccount(call, terms)).rejects.toThrow(refusal);
  await expect(callAsAccount(call, { ...terms, refusal: '请先登录后报名' })).rejects.toThrow('请先登录后报名');
  expect(call).not.toHaveBeenCalled();
});

it('ends where the account changes, before the call or after it', async () => {
  const { guard, callAsAccount, beginAccountWork } = start();
  // The call itself changes the account: it has been sent by then, but its reply is withheld.
  const call = jest.fn(async () => guard.allowAccountSessionAccess());
  await expect(callAsAccount(call)).rejects.toThrow(AccountChanged);

  // The block comes while the session is still being read, so the work never begins. That makes it
  // LoginRequired rather than AccountChanged, and the call count stays at one.
  const unsent = callAsAccount(call);
  guard.blockAccountSessionAccess();
  await expect(unsent).rejects.toThrow(LoginRequired);
  expect(call).toHaveBeenCalledTimes(1);

  guard.allowAccountSessionAccess();
  const { isSameAccount, ensureSameAccount } = await beginAccountWork();
  expect(isSameAccount()).toBe(true);
  guard.allowAccountSessionAccess();
  expect(isSameAccount()).toBe(false);
  expect(() => ensureSameAccount('请重新核对报名结果')).toThrow('请重新核对报名结果');
});
