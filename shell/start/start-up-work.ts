import { useEffect } from 'react';

import { getOrCreateDeviceId } from '@/core/account/device-id';
import { refreshAppConfig } from '@/core/api/app-config';
import {
  startIphoneIapObserver,
  stopIphoneIapObserver,
  subscribeIphoneIapPayment,
} from '@/core/commerce/store-purchases';
import { prefetchHomeData } from '@/core/home/prefetch';
import { messageSocket } from '@/core/realtime/message-socket';
import { sendOwedMessages } from '@/core/realtime/owed-messages';
import { messageUnread, refreshMessageUnreadCount } from '@/core/realtime/unread';
import { usePart, useStore } from '@/core/store';

import { stage } from '../access/stage';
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
    const stopSending = messageSocket.on('sessionConnected', sendOwedMessages);
    return () => {
      stopSending();
      stopListening();
      stopToasts();
      stopIphoneIapObserver();
    };
  }, [agreed]);
}

/** By then the messages tab has asked for the unread messages itself. */
const CALM_MS = 500;

/**
 * A new account is connected at once; every route change is a chance to bring a lost connection back, and to find
 * out that the service no longer knows the session: not every screen asks it for something.
 */
export function useAccountConnection(path: string): void {
  const account = usePart(stage, (now) => now.account);
  const agreed = useStore(privacyConsent) === 'accepted';

  useEffect(() => {
    if (!agreed) return;
    messageSocket.connect().catch(() => {});
    const timer = setTimeout(() => messageUnread.isFresh() || refreshMessageUnreadCount().catch(() => {}), CALM_MS);
    // It asks by itself, and may still wait for the answer by then.
    const stopListening = messageSocket.on('sessionConnected', () => clearTimeout(timer));
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, [account, agreed, path]);
}
