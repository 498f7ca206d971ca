import { deletePlatformStorageItem, getPlatformStorageItem, setPlatformStorageItem } from './storage';

/** The platform's store as one piece, for whoever takes it from outside so that a test can bring its own. */
export type KeyedStorage = {
  get: (key: string) => Promise<string | null>;
  set: (key: string, value: string) => Promise<void>;
  remove: (key: string) => Promise<void>;
};

export const platformStorage: KeyedStorage = {
  get: getPlatformStorageItem,
  set: setPlatformStorageItem,
  remove: deletePlatformStorageItem,
};

/** A phone's store refuses a key with anything but letters, digits, ".", "-" and "_". */
export const safeKeyPart = (text: string) => encodeURIComponent(text).replace(/[^\w.-]/g, '_');
