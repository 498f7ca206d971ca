import { createQueue } from '@/core/async';
import { Refusal } from '@/core/errors';
import { type KeyedStorage, platformStorage } from '@/core/platform/keyed-storage';
import { getMineSettings } from '@/core/profile/mine';
import { messageSocket } from '@/core/realtime/message-socket';

import { announceAccountChange } from './account-change';
import { type AccountCommitToken, type AccountSessionGuard, accountSessionGuard, isSameAccountSession } from './guard';
import { type SessionRecord, clearSession, type createSessionStore, readSession, saveSession } from './session';

export const TEEN_MODE_KEY = 'is_qsn';

/** Stored while a login or log-out is unfinished: a start that finds it trusts no stored session. */
export const PENDING_LOGOUT_KEY = 'talvo_logout_pending_v1';

const CLEAR_ATTEMPTS = 3;

type TeenModeValue = '1' | '0';

export const isTeenModeEnabled = (value: unknown): boolean => value === true || value === 1 || value === '1';

export function normalizeTeenModeStorageValue(value: unknown): TeenModeValue {
  if (isTeenModeEnabled(value)) return '1';
  if (value === false || value === 0 || value === '0') return '0';
  throw new Refusal('青少年模式状态无效');
}

export const hasValidAccountSession = (session: SessionRecord | null): session is SessionRecord =>
  typeof session?.loginToken === 'string' && session.loginToken.trim() !== '';

type Parts = {
  guard: AccountSessionGuard;
  session: Pick<ReturnType<typeof createSessionStore>, 'readSession' | 'saveSession' | 'clearSession'>;
  storage: KeyedStorage;
  socket: Pick<typeof messageSocket, 'blockAccountConnections' | 'allowAccountConnections'>;
  announceChange: () => void;
  loadSettings: (options: { token: string }) => Promise<{ is_qsn?: unknown } | null>;
};

/** Login, restore at the start and log-out: each cuts the old account off first and opens access last. */
export function createAccountLifecycle(parts: Parts) {
  const { guard, session, storage, socket, announceChange, loadSettings } = parts;
  const runTeenModeStorageMutation = createQueue();

  function blockCurrentAccountResources() {
    const wasOpen = !guard.isAccountSessionAccessBlocked();
    guard.blockAccountSessionAccess();
    socket.blockAccountConnections();
    if (wasOpen) announceChange();
  }

  function open() {
    guard.allowAccountSessionAccess();
    socket.allowAccountConnections();
  }

  const markPendingLogout = () => storage.set(PENDING_LOGOUT_KEY, '1');
  const clearPendingLogout = () => storage.remove(PENDING_LOGOUT_KEY);

  /** Outside a login it needs the token of the account that the value was made for. */
  async function writeAccountTeenMode(
    value: unknown,
    { commitToken, sessionToken }: { commitToken?: AccountCommitToken; sessionToken?: string } = {},
  ): Promise<TeenModeValue> {
    const flag = normalizeTeenModeStorageValue(value);
    return runTeenModeStorageMutation(async () => {
      if (!guard.canWriteAccountSession(commitToken)) throw new Refusal('账号青少年模式写入已被阻断');
      if (!guard.isActiveAccountSessionCommit(commitToken)) {
        const stored = await session.readSession();
        if (!isSameAccountSession(stored, { loginToken: sessionToken })) {
          throw new Refusal('账号青少年模式更新目标已变化');
        }
      }
      await storage.set(TEEN_MODE_KEY, flag);
      return flag;
    });
  }

  const clearAccountTeenMode = () => runTeenModeStorageMutation(() => storage.remove(TEEN_MODE_KEY));

  /**
   * For whoever finds nobody signed in. That may have changed since, or a login may be writing the flag
   * of its account right now, so both are looked at again when the turn comes.
   */
  const clearStaleTeenMode = () =>
    runTeenModeStorageMutation(async () => {
      const ticket = guard.beginAccountSessionRead();
      const stored = await session.readSession();
      if (guard.isAccountSessionReadCurrent(ticket) && !hasValidAccountSession(stored)) {
        await storage.remove(TEEN_MODE_KEY);
      }
    });

  async function clearAccountSessionStateWithRetry() {
    let left = [session.clearSession, clearAccountTeenMode];
    const errors: unknown[] = [];
    for (let attempt = 0; attempt < CLEAR_ATTEMPTS && left.length; attempt += 1) {
      const failed: typeof left = [];
      for (const clear of left) {
        await clear().catch((error: unknown) => {
          errors.push(error);
          failed.push(clear);
        });
      }
      left = failed;
    }
    if (left.length) throw errors[0] ?? new Refusal('账号登录态清理失败');
  }

  /** A failure leaves the mark, so that the next start clears what is left. */
  async function clearAccountSessionWithMarkerState() {
    await markPendingLogout();
    await clearAccountSessionStateWithRetry();
    await clearPendingLogout();
  }

  async function syncAccountTeenModeState(next: SessionRecord, commitToken: AccountCommitToken) {
    if (!hasValidAccountSession(next)) throw new Refusal('登录状态无效');
    const settings = await loadSettings({ token: next.loginToken.trim() });
    return writeAccountTeenMode(settings?.is_qsn, { commitToken });
  }

  async function completeAccountLoginState(next: SessionRecord, commitToken: AccountCommitToken) {
    await markPendingLogout();
    const teenMode = await syncAccountTeenModeState(next, commitToken);
    await session.saveSession(next, { commitToken });
    await clearPendingLogout();
    return teenMode;
  }

  return {
    writeAccountTeenMode,
    clearStaleTeenMode,

    /** Resolves with the account's teen mode once the login is stored as a whole. */
    completeAccountLogin(next: SessionRecord): Promise<TeenModeValue> {
      blockCurrentAccountResources();
      return guard.runAccountSessionOperation(async () => {
        blockCurrentAccountResources();
        try {
          const teenMode = await completeAccountLoginState(next, guard.beginAccountSessionCommit());
          open();
          announceChange();
          return teenMode;
        } catch {
          blockCurrentAccountResources();
          await markPendingLogout().catch(() => {});
          await clearAccountSessionStateWithRetry().catch(() => {});
          throw new Refusal('账号状态同步失败，请重新登录');
        }
      });
    },

    /** Runs once, before anything else asks for the account. True when access is open. */
    async initializeAccountSession(): Promise<boolean> {
      blockCurrentAccountResources();
      let failure = '账号登录态安全标记读取失败';
      try {
        if ((await storage.get(PENDING_LOGOUT_KEY)) === null) {
          open();
          return true;
        }
        failure = '账号登录态启动清理失败';
        await clearAccountSessionWithMarkerState();
      } catch (error) {
        console.warn(failure, (error instanceof Error && error.message) || '未知错误');
      }
      return false;
    },

    /** Access stays blocked until the next login, also when clearing failed. */
    clearAccountSession(): Promise<void> {
      blockCurrentAccountResources();
      return guard.runAccountSessionOperation(() => {
        blockCurrentAccountResources();
        return clearAccountSessionWithMarkerState();
      });
    },
  };
}

export const {
  writeAccountTeenMode,
  clearStaleTeenMode,
  completeAccountLogin,
  initializeAccountSession,
  clearAccountSession,
} = createAccountLifecycle({
  guard: accountSessionGuard,
  session: { readSession, saveSession, clearSession },
  storage: platformStorage,
  socket: messageSocket,
  announceChange: announceAccountChange,
  loadSettings: getMineSettings,
});
