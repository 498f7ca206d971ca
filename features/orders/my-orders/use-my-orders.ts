import { useFocusEffect } from 'expo-router';
import { useCallback } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { readSession } from '@/core/account/session';
import { getAppConfig } from '@/core/api/app-config';
import { useLoader } from '@/core/loading/use-loader';

import { getGameMyOrder } from '../api';
import { readOrderPage } from './records';

export const NO_ORDERS = { ...readOrderPage(null, null), userId: null };

async function askForOrders(side: number, status: number) {
  const session = await readSession();
  if (!session?.loginToken) return NO_ORDERS;
  const [page, appConfig] = await Promise.all([getGameMyOrder({ status, type: side, page: 1 }), getAppConfig()]);
  return { ...readOrderPage(page, appConfig), userId: session.userId };
}

/** The first page of one side's orders in one status, read anew whenever the screen comes to the front. */
export function useMyOrders(side: number, status: number) {
  const [load, loader] = useLoader<Awaited<ReturnType<typeof askForOrders>>>(accountSessionGuard);

  const reload = useCallback(() => {
    void loader.load('first', () => askForOrders(side, status), { drop: 'now' });
  }, [loader, side, status]);
  useFocusEffect(reload);

  /** The rows stay until the reply comes. */
  const readAgain = (step: 'quiet' | 'refresh') =>
    loader.load(step, () => askForOrders(side, status), { drop: 'if it fails' });

  return {
    load,
    reload,
    refresh: () => readAgain('refresh'),
    onShow: { get: loader.get, readAgain: () => readAgain('quiet') },
  };
}
