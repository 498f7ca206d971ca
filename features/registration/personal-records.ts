import type { AccountReadTicket } from '@/core/account/guard';
import type { NumberOrText } from '@/core/api/envelope';
import { type Fields, asRecord, isWhole } from '@/core/api/readers';
import { Refusal } from '@/core/errors';

import { isOrderNumber } from './checks';
import { type FeeCarrier, validateRegistrationFeeSnapshot } from './fees';

/** The account that a screen acts for, and the ticket under which it was read. */
export type RegistrationSession = { userId: number; token: string; generation: AccountReadTicket };

export type ParticipationMode = 'online' | 'offline';

export const SIGNUP_STATUS = Object.freeze({ submitted: 0, approved: 1, rejected: 2, withdrawn: 3 } as const);

// These records are checked, not read leniently: nothing is shown or paid on a guess. What no check covers is
// `unknown`. Times are Unix seconds, 0 for none.

export type PersonalRegistrationPayment = FeeCarrier & {
  id: number;
  order_no: string;
  round_no: number;
  status: 'paid' | 'refunded';
  paid_at: number;
  refunded_at: number;
  refund_reason?: unknown;
  amount_diamonds: number;
  participation_mode?: unknown;
};

export type PersonalRegistration = {
  signup_id: number;
  status: (typeof SIGNUP_STATUS)[keyof typeof SIGNUP_STATUS];
  status_text: string;
  comp_id: number;
  category_id: number;
  category_name?: unknown;
  competition_name?: unknown;
  participant: { user_id: number; nickname: string; talvo_id?: unknown };
  participation_mode: ParticipationMode;
  submitted_at: number;
  audit_time: number;
  audit_remark: string;
  /** Null for a registration from the time before fees. */
  payment: PersonalRegistrationPayment | null;
  /** Of every round, the current one included. */
  payments: PersonalRegistrationPayment[];
};

export type ConfirmedPersonalRegistration = PersonalRegistration & { payment: PersonalRegistrationPayment };

export type PersonalRegistrationQuote = FeeCarrier & {
  category: { category_id: number; comp_id: number; signup_lock_status?: unknown };
  participation_mode: ParticipationMode;
  /** Names these terms: the service refuses a payment once they have changed. */
  quote_version: string;
  can_submit: boolean;
  reason: string;
  latest_registration: PersonalRegistration | null;
  amount_diamonds: number;
  balance_diamonds: number;
};

export const isParticipationMode = (mode: unknown): mode is ParticipationMode =>
  mode === 'online' || mode === 'offline';

/** Of the detail and the success route. Without a payment they show the current one. */
export const personalRecordParams = (record: PersonalRegistration, payment?: PersonalRegistrationPayment | null) => ({
  mode: 'personal',
  signupId: String(record.signup_id),
  ...(payment && { paymentId: String(payment.id) }),
  tournamentId: String(record.comp_id),
  categoryId: String(record.category_id),
});

const areTexts = (...values: unknown[]) => values.every((value) => typeof value === 'string');

export function personalAmount(value: unknown): number {
  if (!isWhole(value, 0)) throw new Refusal('报名费用资料暂不可用');
  return value;
}

function validateFee(carrier: Fields) {
  validateRegistrationFeeSnapshot(carrier, personalAmount(carrier.amount_diamonds));
}

function validatePayment(value: unknown) {
  const payment = asRecord(value) ?? {};
  const isSound =
    isWhole(payment.id, 1) &&
    isOrderNumber(payment.order_no) &&
    isWhole(payment.round_no, 1) &&
    (payment.status === 'paid' || payment.status === 'refunded') &&
    isWhole(payment.paid_at, 0) &&
    isWhole(payment.refunded_at, 0);
  if (!isSound) throw new Refusal('报名付款凭证暂不可用，请重新查询');
  validateFee(payment);
}

/** Without a `categoryId` it may be of any project. */
export function validatePersonalRegistration(
  data: unknown,
  session: RegistrationSession,
  categoryId?: NumberOrText | null,
): PersonalRegistration {
  const record = asRecord(data) ?? {};
  const participant = asRecord(record.participant) ?? {};
  const { payment, payments } = record;
  const isSound =
    isWhole(record.signup_id, 1) &&
    Object.values<unknown>(SIGNUP_STATUS).includes(record.status) &&
    isWhole(record.comp_id, 1) &&
    isWhole(record.category_id, 1) &&
    (!categoryId || record.category_id === Number(categoryId)) &&
    participant.user_id === session.userId &&
    isParticipationMode(record.participation_mode) &&
    isWhole(record.submitted_at, 0) &&
    isWhole(record.audit_time, 0) &&
    areTexts(record.status_text, participant.nickname, record.audit_remark) &&
    Array.isArray(payments);
  if (!isSound) throw new Refusal('报名记录资料暂不可用，请重新查询');

  const wasNeverPaid =
    payment === null && record.signup_round === 0 && record.current_payment_id === 0 && payments.length === 0;
  if (!wasNeverPaid) [payment, ...payments].forEach(validatePayment);
  return record as PersonalRegistration;
}

export function validateConfirmedPersonalRegistration(
  data: unknown,
  session: RegistrationSession,
  categoryId?: NumberOrText,
): ConfirmedPersonalRegistration {
  const registration = validatePersonalRegistration(data, session, categoryId);
  if (!registration.payment) throw new Refusal('本次报名付款凭证尚未确认，请查询原请求');
  return registration as ConfirmedPersonalRegistration;
}

export function validatePersonalQuote(
  data: unknown,
  session: RegistrationSession,
  categoryId: NumberOrText | undefined,
): PersonalRegistrationQuote {
  const quote = asRecord(data) ?? {};
  const category = asRecord(quote.category) ?? {};
  const { quote_version: version, balance_diamonds: balance, latest_registration: latest } = quote;
  const isSound =
    category.category_id === Number(categoryId) &&
    isWhole(category.comp_id, 1) &&
    isParticipationMode(quote.participation_mode) &&
    typeof version === 'string' &&
    /^[0-9a-f]{64}$/.test(version) &&
    typeof quote.can_submit === 'boolean' &&
    areTexts(quote.reason) &&
    latest !== undefined;
  if (!isSound) throw new Refusal('报名报价资料暂不可用，请重新查询');

  validateFee(quote);
  if (!Number.isFinite(balance) || Number(balance) < 0) throw new Refusal('钱包余额暂不可用');
  if (latest !== null) validatePersonalRegistration(latest, session, categoryId);
  return quote as PersonalRegistrationQuote;
}
