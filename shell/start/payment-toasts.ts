/*
 * Turns purchase events into toasts, with a set of transaction ids kept per created handler. A
 * success forgets its id, so the set holds only purchases still under way.
 */
import type { IphoneIapPaymentEvent } from '@/core/commerce/store-purchases';
import { showAppToast } from '@/ui/overlay/toast';

const DURATION_MS = 3000;

/** Tells the user how a store purchase goes on, each submitted one once. */
export function createPaymentToasts() {
  const submitted = new Set<string>();

  return ({ type, transactionId = '' }: IphoneIapPaymentEvent) => {
    if (type === 'submitted' && !submitted.has(transactionId)) {
      // Without an id, repeats can't be told apart, so each such event shows its toast.
      if (transactionId) submitted.add(transactionId);
      showAppToast({ message: '支付成功，预计 1-3 分钟到账', type: 'warning', duration: DURATION_MS });
    }
    if (type === 'success') {
      submitted.delete(transactionId);
      showAppToast({ message: '充值成功，钻石已到账', type: 'success', duration: DURATION_MS });
    }
    if (type === 'recovery-success') {
      showAppToast({ message: '上一笔充值已到账', type: 'success', duration: DURATION_MS });
    }
  };
}
