import { useEffect } from 'react';

import { getOrCreateDeviceId } from '@/core/account/device-id';
import { readSession } from '@/core/account/session';
import { refreshAppConfig } from '@/core/api/app-config';
import { prefetchHomeData } from '@/core/commerce/home-prefetch';
import {
  startIphoneIapObserver,
  stopIphoneIapObserver,
  subscribeIphoneIapPayment,
} from '@/core/commerce/store-purchases';
import { messageSocket } from '@/core/realtime/message-socket';
import { refreshMessageUnreadCount } from '@/core/realtime/unread';
import { useStore } from '@/core/store';

import { accountOnShow } from '../access/account-on-show';
import { listenForMessages } from '../tabs/unread-badge';
import { warn } from '../warn';
import { createPaymentToasts } from './payment-toasts';
import { privacyConsent } from './privacy-consent';

/** What the whole app needs once a start; most of it waits until the user has agreed. */
export function useStartUpWork(): void {
  const agreed = useStore(privacyConsent) === 'accepted';

  useEffect(() => {
    getOrCreateDeviceId().catch(warn('安装实例 ID 初始化失败'));
  }, []);

  useEffect(() => {
    if (!agreed) return;
    prefetchHomeData().catch(warn('首页预加载失败'));
    refreshAppConfig().catch(warn('全局配置加载失败'));
    startIphoneIapObserver().catch(warn('苹果内购监听启动失败'));
    const stopToasts = subscribeIphoneIapPayment(createPaymentToasts());
    const stopListening = listenForMessages(messageSocket);
    return () => {
      stopListening();
      stopToasts();
      stopIphoneIapObserver();
    };
  }, [agreed]);
}

/** A new account is connected at once; every route change is a chance to bring a lost connection back. */
export function useAccountConnection(path: string): void {
  const account = useStore(accountOnShow);
  const agreed = useStore(privacyConsent) === 'accepted';

  useEffect(() => {
    if (!agreed) return;
    let current = true;
    const connectMessageSocket = async () => {
      const session = await readSession();
      if (!current || !session?.loginToken) return;
      await Promise.allSettled([messageSocket.connect(), refreshMessageUnreadCount()]);
    };
    connectMessageSocket().catch(() => {});
    return () => {
      current = false;
    };
  }, [account, agreed, path]);
}
