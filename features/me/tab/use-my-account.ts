import { useCallback } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { getSessionToken } from '@/core/account/session';
import { refreshAppConfig } from '@/core/api/app-config';
import { AccountChanged } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getMineProfile, getMineWalletInfo } from '@/core/profile/mine';
import { warn } from '@/shell/warn';
import { useReading } from '@/ui/page/use-reading';

import { OUTFIT_CATEGORY_TYPES, getOutfitBagList } from '../api';
import { type Profile, formatDisplayValue, getUsingAvatarFrameUri, normalizeMineData } from './profile';

async function loadMeBalance() {
  try {
    const token = await getSessionToken();
    return token ? formatDisplayValue((await getMineWalletInfo({ token }))?.money) : '0';
  } catch (error) {
    warn('我的页余额刷新失败')(error);
    throw error;
  }
}

async function loadMeProfile() {
  const token = await getSessionToken();
  return token ? normalizeMineData(await getMineProfile({ token })) : null;
}

async function readFrame() {
  const token = await getSessionToken();
  if (!token) return '';
  return getOutfitBagList({ type: OUTFIT_CATEGORY_TYPES.avatarFrame }).then(getUsingAvatarFrameUri, () => '');
}

/** A sum that was not read is not 0. After a logout there is none, and every load fails like this. */
function balanceOf(load: Load<string>) {
  if (load.is === 'ready') return load.data;
  return load.is === 'failed' && load.error instanceof AccountChanged ? '0' : '—';
}

/** Read anew at every focus; what has been shown once stays until its successor is there. */
export function useMyAccount() {
  const [balance, balanceLoader] = useLoader<string>(accountSessionGuard);
  const [profile, profileLoader] = useLoader<Profile | null>(accountSessionGuard);
  const [frame, frameLoader] = useLoader<string>(accountSessionGuard);

  const reload = useCallback(() => {
    refreshAppConfig().catch(warn('我的页全局配置刷新失败'));
    void balanceLoader.load('quiet', loadMeBalance);
    const newProfile = loadMeProfile();
    void profileLoader.load('quiet', () => newProfile);
    // The profile never waits for the bag, but a card that could not be renewed keeps its frame too.
    void frameLoader.load('quiet', async () => (await Promise.all([readFrame(), newProfile]))[0]);
  }, [balanceLoader, profileLoader, frameLoader]);
  useReading(reload);

  return {
    profile,
    balance: balanceOf(balance),
    frame: frame.is === 'ready' ? frame.data : '',
    reload,
  };
}
