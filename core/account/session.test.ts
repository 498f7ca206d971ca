/*
 * Runs a session store on a Map in place of device storage, with a new guard and Map for each
 * setup. A session is first saved under a commit token and access is allowed after that. The tests
 * then change the guard or the store while a read or write is still under way and check what comes
 * out. The last test covers turning a sign-in reply into a session.
 */
import type { KeyedStorage } from '@/core/platform/keyed-storage';

import { createAccountSessionGuard } from './guard';
import { createSessionStore, normalizeSessionPayload } from './session';

const ada = { loginToken: 'ada', userId: 1, nickname: '', avatar: '', openId: '' };
const bo = { ...ada, loginToken: 'bo', userId: 2 };

function setup() {
  const kept = new Map<string, string>();
  const storage: KeyedStorage = {
    get: async (key) => kept.get(key) ?? null,
    set: async (key, value) => void kept.set(key, value),
    remove: async (key) => void kept.delete(key),
  };
  const guard = createAccountSessionGuard();
  return { guard, store: createSessionStore(storage, guard) };
}

async function signedIn() {
  const all = setup();
  // Nothing is stored yet, and a save without a token has to match the stored account, so the
  // first save needs one.
  const commitToken = all.guard.beginAccountSessionCommit();
  await all.store.saveSession(ada, { commitToken });
  all.guard.allowAccountSessionAccess();
  return all;
}

it('reads no session while access is blocked, nor one that an account change overtook', async () => {
  const { guard, store } = await signedIn();
  expect(await store.readSession()).toEqual(ada);

  // Not awaited: the read already holds its ticket when the block comes, so the check after the
  // storage read gives null.
  const late = store.readSession();
  guard.blockAccountSessionAccess();
  expect(await late).toBeNull();
  expect(await store.getSessionToken()).toBe('');

  // Access is open again by the time this read is checked, so the null comes from its outdated
  // ticket, not from a block.
  const acrossALogin = (guard.allowAccountSessionAccess(), store.readSession());
  guard.beginAccountSessionCommit();
  guard.allowAccountSessionAccess();
  expect(await acrossALogin).toBeNull();
});

it('lets an update outside a login only rewrite the same account', async () => {
  const { guard, store } = await signedIn();
  await store.saveSession({ ...ada, money: 5 });
  expect(await store.readSession()).toMatchObject({ money: 5 });
  await expect(store.saveSession(bo)).rejects.toThrow('账号 Session 更新目标已变化');

  // The removal is queued ahead of the save, which therefore finds no stored account to match.
  const cleared = store.clearSession();
  await expect(store.saveSession(ada)).rejects.toThrow('账号 Session 更新目标已变化');
  await cleared;

  const stale = guard.beginAccountSessionCommit();
  guard.blockAccountSessionAccess();
  await expect(store.saveSession(ada, { commitToken: stale })).rejects.toThrow('账号 Session 写入已被阻断');
});

it('makes a session only of a sign-in reply with a token', () => {
  const reply = { code: 1, data: { login_token: 't', user_id: 7, nickname: '' } };
  expect(normalizeSessionPayload(reply, { nickname: '小满' })).toMatchObject({
    userId: 7,
    nickname: '小满',
    avatar: '',
  });
  expect(() => normalizeSessionPayload({ code: 1, msg: 'ok', data: {} })).toThrow('登录失败');
  expect(() => normalizeSessionPayload({ code: 0, msg: '验证码错误' })).toThrow('验证码错误');
});
