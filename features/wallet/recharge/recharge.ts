import type { IphoneIapPaymentEvent } from '@/core/commerce/store-purchases';
import type { End } from '@/core/deeds';
import { LoginRequired } from '@/core/errors';

export type RechargePayPhase = 'idle' | 'opening' | 'waiting' | 'verifying';
export type RechargePayMessage = { type: 'error' | 'info' | 'warning'; text: string };

/** What the page tells of a payment. */
type PayNotice = { payPhase: RechargePayPhase; message?: RechargePayMessage; isPaid?: boolean };

export const NO_NOTICE: PayNotice = { payPhase: 'idle' };
const errorNotice = (text: string): PayNotice => ({ payPhase: 'idle', message: { type: 'error', text } });

/** Of a payment in WeChat, whichever screen began it. A cancelled one has no words; the login prompt has its own. */
export function noticeOfEnd(end: End): PayNotice {
  if (end.is === 'done') return { payPhase: 'idle', isPaid: end.text !== '' };
  return end.error instanceof LoginRequired ? NO_NOTICE : errorNotice(end.text);
}

/** Null where the notice stays. Only a build for Apple's store raises these. */
export function noticeOfEvent({ type, message = '' }: IphoneIapPaymentEvent): PayNotice | null {
  switch (type) {
    case 'waiting':
      return { payPhase: 'waiting', message: { type: 'info', text: '请在 Apple 支付弹窗中完成确认' } };
    case 'verifying':
      return { payPhase: 'verifying', message: { type: 'info', text: '正在确认 Apple 支付结果' } };
    case 'submitted':
      return { payPhase: 'verifying', message: { type: 'warning', text: '支付成功，预计 1-3 分钟到账' } };
    case 'success':
      return { payPhase: 'idle', isPaid: true };
    case 'idle':
      return NO_NOTICE;
    case 'error':
      return errorNotice(message);
    default:
      return null;
  }
}

/**
 * Whether a balance has grown by just one tier: where WeChat's answer is lost, or never came, that tells of the
 * payment. The bonus comes with the first one only.
 */
export function hasGrownBy({ diamonds, bonus }: { diamonds: number; bonus: number }, before: string, now: string) {
  const growth = before && now ? Number(now) - Number(before) : 0;
  return [diamonds, diamonds + bonus].some((sum) => Math.abs(growth - sum) < 0.01);
}
