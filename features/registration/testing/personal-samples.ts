// Sound replies of the personal protocol, for tests to vary.
import type { Fields } from '@/core/api/readers';

import type { PersonalRegistrationQuote, RegistrationSession } from '../personal-records';
import { plainFee } from './storm';

/**
 * The samples below take their user id from here, so participant and fee breakdown belong to the
 * same user.
 */
export const session: RegistrationSession = { userId: 7, token: 'token-7', generation: 1 };

/**
 * In these samples `fields` is spread last, so it replaces whole top-level values and merges
 * nothing nested.
 */
export const samplePayment = (fields: Fields = {}) => ({
  id: 31,
  order_no: '2026122600000000000031',
  round_no: 1,
  status: 'paid',
  paid_at: 1798290000,
  refunded_at: 0,
  amount_diamonds: 120,
  participation_mode: 'online',
  ...fields,
});

/**
 * `current_payment_id` matches the id of the default payment. `payment` and `payments` are built
 * separately, so a test that varies one must pass the others too if they are to agree.
 */
export const sampleRegistration = (fields: Fields = {}) => ({
  signup_id: 21,
  status: 0,
  status_text: '报名待审核',
  comp_id: 1,
  category_id: 5,
  participant: { user_id: session.userId, nickname: '云川' },
  participation_mode: 'online',
  submitted_at: 1798290000,
  audit_time: 0,
  audit_remark: '',
  signup_round: 1,
  current_payment_id: 31,
  payment: samplePayment(),
  payments: [samplePayment()],
  ...fields,
});

/**
 * Pass another `price` rather than overriding `amount_diamonds`: a price of 80 sets both the
 * amount and the one-member breakdown to 80, while an override would leave the breakdown as it
 * was.
 */
export const sampleQuote = (fields: Fields = {}, price = 120): PersonalRegistrationQuote => ({
  category: { category_id: 5, comp_id: 1, signup_lock_status: 0 },
  participation_mode: 'online',
  quote_version: 'a'.repeat(64),
  can_submit: true,
  reason: '',
  latest_registration: null,
  amount_diamonds: price,
  balance_diamonds: 500,
  ...plainFee(price, [session.userId]),
  ...fields,
});
