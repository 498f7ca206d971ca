import { useCallback } from 'react';

import { getSessionToken } from '@/core/account/session';
import { errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { getMineProfile } from '@/core/profile/mine';
import { useReading } from '@/ui/page/use-reading';

import { getSquarePublishPermissions } from '../api';
import { isOne } from '../readings';
import type { SquarePublishPermissions } from '../records';

type Rights = { permissions: SquarePublishPermissions | null; isVip: boolean };

const NONE: Rights = { permissions: null, isVip: false };

async function askRights(signal: AbortSignal): Promise<Rights> {
  const token = await getSessionToken();
  if (!token) return NONE;
  const [{ data }, profile] = await Promise.all([
    getSquarePublishPermissions({ token, signal }),
    getMineProfile({ token, signal }).catch(() => null),
  ]);
  return { permissions: data, isVip: isOne(profile?.vip) };
}

/** What the user may publish. Asked at every visit: a recharge or a verification may lie between two. */
export function useRights() {
  const [load, loader] = useLoader<Rights>();
  const reload = useCallback(() => void loader.load('quiet', askRights), [loader]);
  useReading(reload);
  return {
    ...(load.is === 'ready' ? load.data : NONE),
    isLoading: load.is === 'loading',
    failure: load.is === 'failed' ? errorText(load.error, '发布权限加载失败') : '',
    reload,
  };
}
