import type { IphoneIapPaymentEvent } from '@/core/commerce/store-purchases';
import type { End } from '@/core/deeds';
import { createStore } from '@/core/store';

import type { PayResult } from './wechat-app-pay';

export type RechargePayPhase = 'idle' | 'opening' | 'waiting' | 'verifying';
export type RechargePayMessage = { type: 'error' | 'info' | 'warning'; text: string };

type RechargeState = { payPhase: RechargePayPhase; message: RechargePayMessage | null; isSuccessShown: boolean };

const SUCCESS_MS = 1800;

/** What one recharge screen tells of payments. `reloadBalance` logs its warning if it fails. */
export function createRecharge(reloadBalance: (warning: string) => void) {
  const state = createStore<RechargeState>({ payPhase: 'idle', message: null, isSuccessShown: false });
  let closeTimer: ReturnType<typeof setTimeout> | undefined;
  let isHere = false;

  const enter = (payPhase: RechargePayPhase, message: RechargePayMessage | null = null) =>
    state.set({ ...state.get(), payPhase, message });

  function closeSuccess() {
    clearTimeout(closeTimer);
    state.set({ ...state.get(), isSuccessShown: false });
  }

  function succeed() {
    state.set({ payPhase: 'idle', message: null, isSuccessShown: isHere });
    clearTimeout(closeTimer);
    if (isHere) closeTimer = setTimeout(closeSuccess, SUCCESS_MS);
  }

  /** The end of a payment in WeChat, whichever screen began it. */
  function takeEnd(end: End<PayResult>) {
    if (end.is !== 'done') enter('idle', { type: 'error', text: end.text });
    else if (end.result?.status === 'success') succeed();
    else enter('idle');
  }

  /** Only a build for Apple's store raises these. */
  function handleStoreEvent({ type, message = '' }: IphoneIapPaymentEvent) {
    switch (type) {
      case 'waiting':
        return enter('waiting', { type: 'info', text: '请在 Apple 支付弹窗中完成确认' });
      case 'verifying':
        return enter('verifying', { type: 'info', text: '正在确认 Apple 支付结果' });
      case 'submitted':
        return enter('verifying', { type: 'warning', text: '支付成功，预计 1-3 分钟到账' });
      case 'success':
        succeed();
        return reloadBalance('充值成功后刷新余额失败');
      case 'idle':
        return enter('idle');
      case 'error':
        return enter('idle', { type: 'error', text: message });
      case 'recovery-success':
        return reloadBalance('上一笔充值同步后刷新余额失败');
      case 'recovering':
      case 'recovery-verifying':
      case 'recovery-pending':
        return undefined;
    }
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    takeEnd,
    handleStoreEvent,
    closeSuccess,

    /** For as long as the screen lives; a payment may outlive it. */
    attend: () => {
      isHere = true;
      return () => {
        isHere = false;
        closeSuccess();
      };
    },
  };
}
