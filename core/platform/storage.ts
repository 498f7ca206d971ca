import * as SecureStore from 'expo-secure-store';

/** Texts that survive a restart, kept in the phone's secure store. */
export const getPlatformStorageItem = (key: string): Promise<string | null> => SecureStore.getItemAsync(key);
export const setPlatformStorageItem = (key: string, value: string): Promise<void> =>
  SecureStore.setItemAsync(key, value);
export const deletePlatformStorageItem = (key: string): Promise<void> => SecureStore.deleteItemAsync(key);
