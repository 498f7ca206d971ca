import { ApiError } from '@/core/api/api-error';
import { type NumberOrText, isObject, isSuccessPayload, parseJson, readPayloadError } from '@/core/api/envelope';
import { type Unread, asNumberOrText } from '@/core/api/readers';
import { createQueue } from '@/core/async';
import { Refusal } from '@/core/errors';
import { type KeyedStorage, platformStorage } from '@/core/platform/keyed-storage';

import { type AccountCommitToken, type AccountSessionGuard, accountSessionGuard, isSameAccountSession } from './guard';

export type SessionRecord = {
  loginToken: string;
  /** As the service sent it. */
  userId: NumberOrText;
  nickname: string;
  avatar: string;
  openId: string;
  /** The diamond balance that the last gift reply told. */
  money?: NumberOrText;
};

type SessionProfile = Unread<'nickname' | 'avatar' | 'openId'>;

/** The names under which other areas keep records that belong to an account. */
export {
  getPlatformStorageItem as getSessionStorageItem,
  setPlatformStorageItem as setSessionStorageItem,
  deletePlatformStorageItem as deleteSessionStorageItem,
} from '@/core/platform/storage';

export const SESSION_KEY = 'talvo_session';

/** The session of a sign-in reply; what the reply leaves empty comes from the profile. */
export function normalizeSessionPayload(reply: unknown, profile: SessionProfile = {}): SessionRecord {
  const data = isSuccessPayload(reply) && isObject(reply.data) ? reply.data : {};
  if (!data.login_token) throw new ApiError(readPayloadError(reply, '登录失败'));
  return {
    loginToken: String(data.login_token),
    userId: asNumberOrText(data.user_id),
    nickname: String(data.nickname || profile.nickname || ''),
    avatar: String(data.avatar || profile.avatar || ''),
    openId: String(data.open_id || profile.openId || ''),
  };
}

export function parseSession(text: string | null): SessionRecord | null {
  const value = parseJson(text ?? '');
  return isObject(value) ? (value as SessionRecord) : null;
}

export function createSessionStore(storage: KeyedStorage, guard: AccountSessionGuard) {
  const runSessionStorageMutation = createQueue();

  /** Null without a session, while access is blocked, and when the account changed during the read. */
  async function readSession(): Promise<SessionRecord | null> {
    const ticket = guard.beginAccountSessionRead();
    if (ticket === null) return null;
    const text = await storage.get(SESSION_KEY);
    return guard.isAccountSessionReadCurrent(ticket) ? parseSession(text) : null;
  }

  return {
    readSession,
    getSessionToken: async () => (await readSession())?.loginToken ?? '',

    /** Without the token of a running login it can only rewrite the session of the same account. */
    saveSession: (session: SessionRecord, { commitToken }: { commitToken?: AccountCommitToken } = {}) =>
      runSessionStorageMutation(async () => {
        if (!guard.canWriteAccountSession(commitToken)) throw new Refusal('账号 Session 写入已被阻断');
        if (!guard.isActiveAccountSessionCommit(commitToken)) {
          const stored = parseSession(await storage.get(SESSION_KEY));
          if (!isSameAccountSession(stored, session)) throw new Refusal('账号 Session 更新目标已变化');
        }
        await storage.set(SESSION_KEY, JSON.stringify(session));
        return session;
      }),

    clearSession: () => runSessionStorageMutation(() => storage.remove(SESSION_KEY)),
  };
}

export const { readSession, getSessionToken, saveSession, clearSession } = createSessionStore(
  platformStorage,
  accountSessionGuard,
);
