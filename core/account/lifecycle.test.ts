import type { KeyedStorage } from '@/core/platform/keyed-storage';

import { createAccountSessionGuard } from './guard';
import { PENDING_LOGOUT_KEY, TEEN_MODE_KEY, createAccountLifecycle } from './lifecycle';
import { createSessionStore } from './session';

const SESSION_KEY = 'talvo_session';
const ada = { loginToken: 'ada', userId: 1, nickname: '', avatar: '', openId: '' };
const bo = { ...ada, loginToken: 'bo', userId: 2 };
const FAILED_LOGIN = '账号状态同步失败，请重新登录';

/** Real guard and session store over a store whose operations fail as often as `failures` says. */
function setup(stored: Record<string, string> = {}) {
  const kept = new Map(Object.entries(stored));
  const failures = new Map<string, number>();
  const done: string[] = [];
  const run = async <T>(name: string, work: () => T) => {
    done.push(name);
    const left = failures.get(name) ?? 0;
    failures.set(name, left - 1);
    if (left > 0) throw new Error(`${name} failed`);
    return work();
  };
  const storage: KeyedStorage = {
    get: (key) => run(`get ${key}`, () => kept.get(key) ?? null),
    set: (key, value) => run(`set ${key}`, () => void kept.set(key, value)),
    remove: (key) => run(`remove ${key}`, () => void kept.delete(key)),
  };
  const guard = createAccountSessionGuard();
  const session = createSessionStore(storage, guard);
  const socket = { allowed: false };
  const loadSettings = jest.fn<Promise<{ is_qsn?: unknown }>, [{ token: string }]>();
  loadSettings.mockResolvedValue({ is_qsn: 1 });
  /** Whether a listener could connect, at each change it heard of. */
  const changes: boolean[] = [];
  const account = createAccountLifecycle({
    guard,
    session,
    storage,
    socket: {
      blockAccountConnections: () => void (socket.allowed = false),
      allowAccountConnections: () => void (socket.allowed = true),
    },
    announceChange: () => void changes.push(socket.allowed),
    loadSettings,
  });
  const left = () => Object.fromEntries(kept);
  return { account, session, socket, loadSettings, failures, done, left, changes };
}

const signedInAs = (record: object, teenMode = '0') => ({
  [SESSION_KEY]: JSON.stringify(record),
  [TEEN_MODE_KEY]: teenMode,
});

/** Settings that wait until the test answers. */
function holdSettings(loadSettings: ReturnType<typeof setup>['loadSettings']) {
  const asked = Promise.withResolvers<void>();
  const reply = Promise.withResolvers<{ is_qsn: unknown }>();
  loadSettings.mockImplementationOnce(() => {
    asked.resolve();
    return reply.promise;
  });
  return { asked: asked.promise, answer: (is_qsn: unknown) => reply.resolve({ is_qsn }) };
}

describe('login', () => {
  it('shows no account until the new one is stored as a whole', async () => {
    const { account, session, socket, loadSettings, done, left } = setup(signedInAs(ada));
    await account.initializeAccountSession();
    const settings = holdSettings(loadSettings);

    const login = account.completeAccountLogin(bo);
    expect(await session.readSession()).toBeNull();
    await settings.asked;
    expect(loadSettings).toHaveBeenCalledWith({ token: 'bo' });
    expect(socket).toEqual({ allowed: false });
    expect(left()).toMatchObject({ [PENDING_LOGOUT_KEY]: '1' });

    settings.answer(true);
    expect(await login).toBe('1');
    // A crash before the end must find the mark.
    expect(done.at(-1)).toBe(`remove ${PENDING_LOGOUT_KEY}`);
    expect(await session.readSession()).toEqual(bo);
    expect(socket.allowed).toBe(true);
    expect(left()).toEqual(signedInAs(bo, '1'));
  });

  it.each([
    ['the settings tell no teen mode', '', {}],
    ['the mark cannot be stored', `set ${PENDING_LOGOUT_KEY}`, { is_qsn: 0 }],
    ['the flag cannot be stored', `set ${TEEN_MODE_KEY}`, { is_qsn: 0 }],
    ['the session cannot be stored', `set ${SESSION_KEY}`, { is_qsn: 0 }],
    ['the mark cannot be deleted', `remove ${PENDING_LOGOUT_KEY}`, { is_qsn: 0 }],
  ])('leaves nothing but the mark when %s', async (_, failing, settings) => {
    const { account, session, socket, loadSettings, failures, left } = setup(signedInAs(ada));
    await account.initializeAccountSession();
    loadSettings.mockResolvedValue(settings);
    failures.set(failing, 1);

    await expect(account.completeAccountLogin(bo)).rejects.toThrow(FAILED_LOGIN);
    expect(left()).toEqual({ [PENDING_LOGOUT_KEY]: '1' });
    expect(await session.readSession()).toBeNull();
    expect(socket.allowed).toBe(false);
  });

  it('gives way to a log-out or another login that comes while it waits', async () => {
    const { account, session, loadSettings, left } = setup();
    let settings = holdSettings(loadSettings);
    const overtaken = expect(account.completeAccountLogin(ada)).rejects.toThrow(FAILED_LOGIN);
    await settings.asked;
    const logout = account.clearAccountSession();
    settings.answer(0);
    await Promise.all([overtaken, logout]);
    expect(left()).toEqual({});

    settings = holdSettings(loadSettings);
    const again = expect(account.completeAccountLogin(ada)).rejects.toThrow(FAILED_LOGIN);
    await settings.asked;
    const last = account.completeAccountLogin(bo);
    settings.answer(0);
    await Promise.all([again, last]);
    expect(await session.readSession()).toEqual(bo);
    expect(left()).toEqual(signedInAs(bo, '1'));
  });
});

it.each([
  ['opens access when nothing is pending', {}, '', true, signedInAs(ada)],
  ['clears an interrupted login or log-out', { [PENDING_LOGOUT_KEY]: '1' }, '', false, {}],
  ['trusts nothing when the mark is unreadable', {}, `get ${PENDING_LOGOUT_KEY}`, false, signedInAs(ada)],
  [
    'keeps the mark when clearing fails',
    { [PENDING_LOGOUT_KEY]: '1' },
    `remove ${TEEN_MODE_KEY}`,
    false,
    { [PENDING_LOGOUT_KEY]: '1', [TEEN_MODE_KEY]: '0' },
  ],
])('at the start %s', async (_, mark, failing, opened, remaining) => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { account, session, socket, failures, left } = setup({ ...signedInAs(ada), ...mark });
  failures.set(failing, 3);

  expect(await account.initializeAccountSession()).toBe(opened);
  expect(left()).toEqual(remaining);
  expect(await session.readSession()).toEqual(opened ? ada : null);
  expect(socket.allowed).toBe(opened);
  expect(warn).toHaveBeenCalledTimes(failing ? 1 : 0);
  warn.mockRestore();
});

it('repeats at a log-out only what failed, three times at most', async () => {
  const { account, failures, done, left } = setup(signedInAs(ada));
  await account.initializeAccountSession();
  failures.set(`remove ${SESSION_KEY}`, 3);
  await expect(account.clearAccountSession()).rejects.toThrow(`remove ${SESSION_KEY} failed`);
  expect(left()).toMatchObject({ [PENDING_LOGOUT_KEY]: '1', [SESSION_KEY]: expect.any(String) });
  expect(done.filter((name) => name === `remove ${TEEN_MODE_KEY}`)).toHaveLength(1);

  await account.clearAccountSession();
  expect(left()).toEqual({});
});

it('stays logged out when a login that was nearly done opens access once more', async () => {
  const { account, session, socket, left } = setup();
  const { saveSession } = session;
  let logout: Promise<void> | undefined;
  jest.spyOn(session, 'saveSession').mockImplementationOnce(async (...all) => {
    const saved = await saveSession(...all);
    logout = account.clearAccountSession();
    return saved;
  });
  await account.completeAccountLogin(ada);
  await logout;
  expect(left()).toEqual({});
  expect(socket.allowed).toBe(false);
  expect(await session.readSession()).toBeNull();
});

describe('teen mode', () => {
  it('changes only for the account it was set for', async () => {
    const { account, left } = setup(signedInAs(ada));
    await expect(account.writeAccountTeenMode(1, { sessionToken: 'ada' })).rejects.toThrow('写入已被阻断');
    await account.initializeAccountSession();
    await expect(account.writeAccountTeenMode(1, { sessionToken: 'bo' })).rejects.toThrow('更新目标已变化');
    await expect(account.writeAccountTeenMode('true', { sessionToken: 'ada' })).rejects.toThrow('状态无效');
    expect(left()).toEqual(signedInAs(ada, '0'));
    expect(await account.writeAccountTeenMode(1, { sessionToken: 'ada' })).toBe('1');
    expect(left()).toEqual(signedInAs(ada, '1'));
  });

  it('is cleared as a leftover only while nobody is signed in or signing in', async () => {
    const { account, session, left } = setup({ [TEEN_MODE_KEY]: '1' });
    await account.initializeAccountSession();
    await account.clearStaleTeenMode();
    expect(left()).toEqual({});

    const { saveSession } = session;
    jest.spyOn(session, 'saveSession').mockImplementationOnce(async (...all) => {
      await account.clearStaleTeenMode();
      return saveSession(...all);
    });
    await account.completeAccountLogin(ada);
    // From a route check that saw no session before the login ended.
    await account.clearStaleTeenMode();
    expect(left()).toEqual(signedInAs(ada, '1'));
  });
});

it('tells at once when an account is cut off, and when the next can be used', async () => {
  const { account, loadSettings, changes } = setup(signedInAs(ada));
  await account.initializeAccountSession();
  expect(changes).toEqual([]);

  loadSettings.mockRejectedValueOnce(new Error('no'));
  const failing = account.completeAccountLogin(bo);
  expect(changes).toEqual([false]);
  await expect(failing).rejects.toThrow(FAILED_LOGIN);
  await account.completeAccountLogin(bo);
  await account.clearAccountSession();
  expect(changes).toEqual([false, true, false]);
});
