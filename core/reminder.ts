import { readSession } from './account/session';
import { type KeyedStorage, platformStorage, safeKeyPart } from './platform/keyed-storage';

/**
 * A line for the next start of the app, in case this one ends before a deed does. A store that refuses it must not keep
 * anybody from paying.
 */
export type Reminder = {
  /** What the app left open when it ended; null for nothing. */
  left: string | null;
  write: (line: string) => Promise<void>;
  clear: () => Promise<void>;
};

/** Opens the reminder of that name for whoever is signed in: the next account finds its own. */
export const reminderOf =
  (name: string, storage: KeyedStorage = platformStorage, readAccount = readSession) =>
  async (): Promise<Reminder> => {
    const key = safeKeyPart(`left_open_${name}_${(await readAccount())?.userId}`);
    return {
      left: await storage.get(key),
      write: (line) => storage.set(key, line).catch(() => {}),
      clear: () => storage.remove(key).catch(() => {}),
    };
  };
