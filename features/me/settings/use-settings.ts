import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';

import { onAccountChange } from '@/core/account/account-change';
import { accountSessionGuard } from '@/core/account/guard';
import { writeAccountTeenMode } from '@/core/account/lifecycle';
import { requireSessionToken } from '@/core/account/session';
import { errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { getMineSettings } from '@/core/profile/mine';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';

import { NO_SETTINGS, type Settings, readSettings } from './records';

export const askToLogIn = () => showGlobalLoginPrompt('/me/settings');

/** Changes on their way. They outlive the screen, and the next one must wait for them too. */
const writes = new Set<Promise<unknown>>();
onAccountChange(() => writes.clear());

async function fetchSettings(signal: AbortSignal): Promise<Settings> {
  await Promise.allSettled(writes);
  const token = await requireSessionToken();
  const reply = await getMineSettings({ token, signal });
  if (!signal.aborted) await writeAccountTeenMode(reply?.is_qsn, { sessionToken: token });
  return readSettings(reply);
}

export type SettingsPage = ReturnType<typeof useSettings>;

/**
 * A load never overlaps a change, or its reply would undo it, on the screen and in the phone's teen flag:
 * a change ends the load that runs, and a load waits for the changes that run.
 */
export function useSettings() {
  const [load, loader] = useLoader<Settings>(accountSessionGuard);
  const [notice, tell] = useState('');

  const reload = useCallback(() => {
    const isLoaded = loader.get().is === 'ready';
    void loader.load(isLoaded ? 'refresh' : 'first', (signal) =>
      fetchSettings(signal).catch((error: unknown) => {
        if (signal.aborted) throw error;
        if (isLoginRequiredError(error)) askToLogIn();
        else if (isLoaded) tell(errorText(error, '设置刷新失败'));
        else throw error;
        // As they stand now: a change that this load waited for may have moved a switch.
        const held = loader.get();
        return held.is === 'ready' ? held.data : NO_SETTINGS;
      }),
    );
  }, [loader]);
  useFocusEffect(reload);

  return {
    load,
    reload,
    notice,
    tell,
    stopLoading: loader.stop,
    show: (change: Partial<Settings>) => loader.change((settings) => ({ ...settings, ...change })),
    write(send: () => Promise<unknown>) {
      loader.stop();
      const sent = send();
      writes.add(sent);
      return sent.finally(() => writes.delete(sent));
    },
  };
}
