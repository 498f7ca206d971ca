import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';

import { onAccountChange } from '@/core/account/account-change';
import { accountSessionGuard } from '@/core/account/guard';
import { writeAccountTeenMode } from '@/core/account/lifecycle';
import { callAsAccount } from '@/core/account/work';
import { useLoader } from '@/core/loading/use-loader';
import { getMineSettings } from '@/core/profile/mine';
import { failureBesidePrompt, promptingLogin } from '@/shell/access/failures';

import { NO_SETTINGS, type Settings, readSettings } from './records';

/** Where a login leads back to. */
export const SETTINGS = '/me/settings';

/** Changes on their way. They outlive the screen, and the next one must wait for them too. */
const writes = new Set<Promise<unknown>>();
onAccountChange(() => writes.clear());

const ask = promptingLogin(async (signal): Promise<Settings> => {
  await Promise.allSettled(writes);
  return callAsAccount(async (token) => {
    const reply = await getMineSettings({ token, signal });
    if (!signal.aborted) await writeAccountTeenMode(reply?.is_qsn, { sessionToken: token });
    return readSettings(reply);
  });
}, SETTINGS);

export type SettingsPage = ReturnType<typeof useSettings>;

/**
 * A load never overlaps a change, or its reply would undo it, on the screen and in the phone's teen flag:
 * a load waits for the changes that run, and one that ran before a change begins anew.
 */
export function useSettings() {
  const [load, loader] = useLoader<Settings>(accountSessionGuard);
  const [notice, tell] = useState('');

  const reload = useCallback(async () => {
    const isLoaded = loader.get().is === 'ready';
    await loader.load(isLoaded ? 'refresh' : 'first', ask);
    if (isLoaded) tell((now) => failureBesidePrompt(loader.get(), '设置刷新失败') || now);
  }, [loader]);
  useFocusEffect(useCallback(() => void reload(), [reload]));

  return {
    load,
    reload,
    notice,
    tell,
    /** Without a word: whoever changes something tells of its end. */
    onShow: { get: loader.get, readAgain: () => loader.load('refresh', ask) },
    latest: () => {
      const now = loader.get();
      return now.is === 'ready' ? now.data : NO_SETTINGS;
    },
    stopLoading: loader.stop,
    show: (change: Partial<Settings>) => loader.change((settings) => ({ ...settings, ...change })),
    write(send: () => Promise<unknown>) {
      const wasLoading = loader.busy;
      const sent = send().finally(() => writes.delete(sent));
      writes.add(sent);
      if (wasLoading) void reload();
      return sent;
    },
  };
}
