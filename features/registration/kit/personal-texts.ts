import { clockText, unpaddedDateText } from '@/core/time';

import { type FeeCarrier, isFreeRegistration, registrationAmountText } from '../fees';
import {
  type ParticipationMode,
  type PersonalRegistrationPayment,
  type PersonalRegistrationQuote,
  SIGNUP_STATUS,
  personalAmount,
} from '../personal-records';

type Fee = { registered: boolean; snapshot?: FeeCarrier | null; amount?: number };

/** What a registered player has paid, and what any other would pay. */
export function personalRegistrationFeeDisplay(quote?: PersonalRegistrationQuote | null): Fee {
  if (!quote) return { registered: false };
  const latest = quote.latest_registration;
  const isLive = latest?.status === SIGNUP_STATUS.submitted || latest?.status === SIGNUP_STATUS.approved;
  return isLive && latest.payment?.status !== 'refunded'
    ? { registered: true, snapshot: latest.payment, amount: latest.payment?.amount_diamonds ?? 0 }
    : { registered: false, snapshot: quote, amount: quote.amount_diamonds };
}

export function personalFeeCopy(payable: unknown, carrier?: FeeCarrier | null) {
  const amount = registrationAmountText(personalAmount(payable), carrier);
  return isFreeRegistration(payable, carrier)
    ? { amount, action: '免费报名', confirm: '提交报名' }
    : { amount, action: '确认报名', confirm: `确认支付 ${amount}` };
}

export function paymentStateText(payment: PersonalRegistrationPayment): string {
  if (isFreeRegistration(payment.amount_diamonds, payment)) return '免费';
  return payment.status === 'refunded' ? '已退款' : '已支付';
}

export const modeText = (mode: ParticipationMode) => (mode === 'offline' ? '线下参赛' : '线上参赛');

/** "2026/5/3 09:05" by the device's own clock. */
export const slashedTimeText = (date: Date) => `${unpaddedDateText(date)} ${clockText(date)}`;
