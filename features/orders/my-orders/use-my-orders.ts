import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { readSession } from '@/core/account/session';
import { getAppConfig } from '@/core/api/app-config';
import { useLoader } from '@/core/loading/use-loader';

import { getGameMyOrder } from '../api';
import { readOrderPage } from './records';
import { reviews } from './reviews';

async function askForOrders(side: number, status: number) {
  const session = await readSession();
  if (!session?.loginToken) return { ...readOrderPage(null, null), userId: null };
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
  useEffect(
    () => reviews.on('endedLate', () => void loader.load('quiet', () => askForOrders(side, status))),
    [loader, side, status],
  );

  /** The rows stay until the reply comes. */
  const refresh = () => loader.load('refresh', () => askForOrders(side, status), { drop: 'if it fails' });

  return { load, get: loader.get, reload, refresh };
}
