import { AccountChanged, LoginRequired, Refusal } from '@/core/errors';

import { getPersonalRegistrationDetail, readRegistrationSession } from '../personal-api';
import {
  type PersonalRegistration,
  type PersonalRegistrationPayment,
  validatePersonalRegistration,
} from '../personal-records';
import { signedInAccount } from '../protocol';

/** Null where the address names none, or something that is no id. */
export type PersonalRecordIds = Record<'signupId' | 'paymentId' | 'categoryId' | 'tournamentId', string | null>;

/** `payment` is the one that the page is about, which may be of an earlier round. */
export type PersonalRecord = { record: PersonalRegistration; payment: PersonalRegistrationPayment | null };

const SIGNED_OUT = '请先登录后查看本人报名';

export async function loadPersonalRecord(ids: PersonalRecordIds, needsPayment: boolean): Promise<PersonalRecord> {
  const { signupId, paymentId, categoryId, tournamentId } = ids;
  const ticket = signedInAccount.beginAccountSessionRead();
  if (ticket === null) throw new LoginRequired(SIGNED_OUT);
  if (!signupId) throw new Refusal('缺少报名编号，请从项目报名或系统消息重新进入');
  if (needsPayment && !paymentId) throw new Refusal('缺少当次报名凭证，请进入项目报名查看当前记录');
  const session = await readRegistrationSession(signedInAccount, ticket);
  if (!session) throw new LoginRequired(SIGNED_OUT);

  const reply = await getPersonalRegistrationDetail(signupId, session).catch((error) => {
    throw signedInAccount.isAccountSessionReadCurrent(ticket) ? error : new AccountChanged();
  });
  const record = validatePersonalRegistration(reply, session, categoryId);
  if (tournamentId && record.comp_id !== Number(tournamentId)) {
    throw new Refusal('报名记录与当前入口不匹配');
  }

  if (!paymentId) return { record, payment: record.payment };
  const payment = record.payments.find(({ id }) => id === Number(paymentId));
  if (!payment) throw new Refusal('未找到当次报名凭证，请进入报名管理核对');
  return { record, payment };
}
