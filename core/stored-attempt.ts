import { Refusal } from './errors';
import type { KeyedStorage } from './platform/keyed-storage';

/**
 * The place of a request that costs the user something. It is saved before it is sent and sent unchanged until
 * its outcome is known, so the service can tell a repetition, also after a restart.
 *
 * `parse` gives null for no text and throws for a malformed one, which then stays: it may have been paid for.
 */
export function createStoredAttempt<T extends { request_id: string }>(
  storage: KeyedStorage,
  key: string,
  parse: (text: string | null) => T | null,
) {
  return {
    read: async () => parse(await storage.get(key)),

    /** What could not be read back would block every later attempt: it is refused with `unfit`. */
    save: async (attempt: T, unfit: string) => {
      const text = JSON.stringify(attempt);
      try {
        parse(text);
      } catch {
        throw new Refusal(unfit);
      }
      await storage.set(key, text);
    },

    /** Whether it has gone. One that another window has stored in its place stays. */
    clear: async ({ request_id }: T) => {
      try {
        if (parse(await storage.get(key))?.request_id === request_id) await storage.remove(key);
        return true;
      } catch {
        return false;
      }
    },
  };
}
