import { parseJson } from '@/core/api/envelope';
import { type Fields, asRecord, isWhole } from '@/core/api/readers';
import { createQueue } from '@/core/async';
import { LoginRequired, Refusal } from '@/core/errors';
import type { KeyedStorage } from '@/core/platform/keyed-storage';

const RECORD_VERSION = 1;

type PendingAttemptsOptions<Attempt> = {
  storage: KeyedStorage;
  /** The address of the service that the attempts were made for. */
  environment: string;
  /** The start of the key, without the "_" that follows it. */
  keyPrefix: string;
  texts: { signedOut: string; damaged: string; incomplete: string; unsaved: string };
  /** Throws unless this is a sound attempt of this user, for the project or squad `id`. */
  check: (attempt: Fields, id: number, userId: number) => Attempt;
};

/**
 * The payments whose outcome is not known yet: one record a user and service, in it one attempt a project or squad.
 * A record that can't be read is never repaired or removed, since it may have been paid for.
 */
export function createPendingAttempts<Attempt extends { request_id: string }>(
  options: PendingAttemptsOptions<Attempt>,
) {
  type Attempts = Partial<Record<number, Attempt>>;
  const { storage, environment, keyPrefix, texts, check } = options;
  const inTurn = createQueue();

  function keyOf(userId: number): string {
    if (!isWhole(userId, 1)) throw new LoginRequired(texts.signedOut);
    // Not `safeKeyPart`, which escapes first: the records on the phones lie under this form.
    return `${keyPrefix}_${environment.replace(/[^\w.-]/g, '_')}_${userId}`;
  }

  function checked(attempt: unknown, id: number, userId: number): Attempt {
    const fields = asRecord(attempt);
    if (!fields) throw new Refusal(texts.incomplete);
    return check(fields, id, userId);
  }

  async function load(userId: number): Promise<Attempts> {
    const text = await storage.get(keyOf(userId));
    if (!text) return {};
    const parsed = parseJson(text);
    if (parsed === undefined) throw new Refusal(texts.damaged);

    const record = asRecord(parsed) ?? {};
    const attempts = asRecord(record.attempts);
    const isOurs = record.version === RECORD_VERSION && record.environment === environment && record.user_id === userId;
    if (!isOurs || !attempts) throw new Refusal(texts.incomplete);
    return Object.fromEntries(
      Object.entries(attempts).map(([id, attempt]) => [Number(id), checked(attempt, Number(id), userId)]),
    );
  }

  function save(userId: number, attempts: Attempts): Promise<void> {
    if (Object.keys(attempts).length === 0) return storage.remove(keyOf(userId));
    const record = { version: RECORD_VERSION, environment, user_id: userId, attempts };
    return storage.set(keyOf(userId), JSON.stringify(record));
  }

  return {
    keyOf,

    /** By project or squad. Waits for the writes asked for so far, and holds up no later one. */
    read: async (userId: number): Promise<Attempts> => {
      await inTurn(async () => {});
      return load(userId);
    },

    /** The attempt that lies there already, whatever its terms; else the new one, once it has been read back. */
    remember: (userId: number, id: number, make: () => Attempt): Promise<Attempt> =>
      inTurn(async () => {
        const attempts = await load(userId);
        if (attempts[id]) return attempts[id];

        // One that the next reading refuses would block every payment of this user.
        const attempt = checked(make(), id, userId);
        await save(userId, { ...attempts, [id]: attempt });
        if ((await load(userId))[id]?.request_id !== attempt.request_id) throw new Refusal(texts.unsaved);
        return attempt;
      }),

    /** A newer attempt in its place stays. */
    forget: (userId: number, id: number, requestId: string): Promise<void> =>
      inTurn(async () => {
        const { [id]: stored, ...others } = await load(userId);
        if (stored?.request_id === requestId) await save(userId, others);
      }),
  };
}
