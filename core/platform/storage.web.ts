/** A browser has no secure store: the same keys lie in the clear in localStorage. */
export const getPlatformStorageItem = async (key: string): Promise<string | null> => localStorage.getItem(key);
export const setPlatformStorageItem = async (key: string, value: string): Promise<void> =>
  localStorage.setItem(key, value);
export const deletePlatformStorageItem = async (key: string): Promise<void> => localStorage.removeItem(key);
