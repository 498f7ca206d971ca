import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { asText } from '@/core/api/readers';
import { Light } from '@/ui/kits';
import { Text } from '@/ui/text';

import { isFreeRegistration, registrationAmountText, registrationRefundText } from '../fees';
import { RegistrationFeeBreakdown } from '../kit/fee-breakdown';
import { look } from '../kit/look';
import { modeText, paymentStateText } from '../kit/personal-texts';
import { InfoRow } from '../kit/registration-page';
import { type PersonalRegistration, type PersonalRegistrationPayment, SIGNUP_STATUS } from '../personal-records';
import type { PersonalRecord } from './load-personal-record';
import { recordTime } from './record-time';
import { StatusCard } from './status-card';

const isFree = (payment: PersonalRegistrationPayment) => isFreeRegistration(payment.amount_diamonds, payment);
const amountText = (payment: PersonalRegistrationPayment) => registrationAmountText(payment.amount_diamonds, payment);
const roundText = (payment: PersonalRegistrationPayment) => `第 ${payment.round_no} 次报名`;

function feeStatusText(payment: PersonalRegistrationPayment | null): string {
  if (!payment) return '历史免费报名，无付款凭证';
  if (isFree(payment)) return '免费报名，无需支付';
  return payment.status === 'refunded' ? `已退还 ${payment.amount_diamonds} 钻石` : '已支付';
}

function signOf({ status }: PersonalRegistration) {
  if (status === SIGNUP_STATUS.rejected) return 'bad';
  return status === SIGNUP_STATUS.approved ? 'good' : 'plain';
}

export function ReviewCard({ record, success }: { record: PersonalRegistration; success: boolean }) {
  const text = success ? '报名已提交，审核结果以当前记录为准' : '当前状态已与服务器同步';
  return <StatusCard sign={signOf(record)} title={record.status_text} text={text} />;
}

export function ReasonCard({ record, payment }: PersonalRecord) {
  return (
    <Light.Card title="驳回原因" style={look.rejected}>
      <Light.ErrorLine text={record.audit_remark || '请联系赛事运营确认驳回原因'} />
      <Text style={look.muted}>{feeStatusText(payment)}</Text>
    </Light.Card>
  );
}

export function FactsCard({ record, payment }: PersonalRecord) {
  const { participant } = record;
  const tournament = asText(record.competition_name);
  return (
    <Light.Card title={asText(record.category_name) || '个人赛报名'}>
      {!!tournament && <Text style={look.muted}>{tournament}</Text>}
      <RecordRow label="报名人" value={participant.nickname || '未提供昵称'} />
      <RecordRow label="Talvo号" value={asText(participant.talvo_id) || '—'} />
      <RecordRow label="参赛方式" value={modeText(record.participation_mode)} />
      <RecordRow isAmount label="报名费用" value={payment ? amountText(payment) : '免费'} />
      <RegistrationFeeBreakdown snapshot={payment} members={[participant]} />
      {payment?.status === 'refunded' && <Text style={look.muted}>{registrationRefundText(payment)}</Text>}
      <RecordRow label="费用状态" value={feeStatusText(payment)} />
      {payment ? (
        <PaymentRows payment={payment} isCurrent={payment.id === record.payment?.id} />
      ) : (
        <RecordRow label="报名时间" value={recordTime(record.submitted_at)} />
      )}
      {record.audit_time > 0 && <RecordRow label="审核时间" value={recordTime(record.audit_time)} />}
    </Light.Card>
  );
}

function PaymentRows({ payment, isCurrent }: { payment: PersonalRegistrationPayment; isCurrent: boolean }) {
  const reason = asText(payment.refund_reason);
  return (
    <>
      <RecordRow label="报名轮次" value={isCurrent ? roundText(payment) : `${roundText(payment)}（历史轮次）`} />
      <RecordRow scrolls label="订单编号" value={payment.order_no} />
      <RecordRow label="报名时间" value={recordTime(payment.paid_at)} />
      {payment.refunded_at > 0 && !isFree(payment) && (
        <RecordRow label="退款时间" value={recordTime(payment.refunded_at)} />
      )}
      {!!reason && <RecordRow label="退回说明" value={reason} />}
    </>
  );
}

export function HistoryCard({ record, payment: shown }: PersonalRecord) {
  const others = record.payments.filter(({ id }) => id !== shown?.id);
  return (
    <Light.Card title="历史报名凭证">
      {others.map((payment, place) => (
        <View key={payment.id} style={[styles.rounds, place > 0 && styles.furtherRound]}>
          <Text style={look.strong}>{`${roundText(payment)} · ${paymentStateText(payment)}`}</Text>
          <RecordRow scrolls label="订单编号" value={payment.order_no} />
          <RecordRow label="报名费用" value={amountText(payment)} />
          <RegistrationFeeBreakdown snapshot={payment} members={[record.participant]} />
          <RecordRow label="报名时间" value={recordTime(payment.paid_at)} />
        </View>
      ))}
    </Light.Card>
  );
}

function RecordRow(row: ComponentProps<typeof InfoRow>) {
  return (
    <View style={styles.row}>
      <InfoRow lines={0} {...row} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingBottom: 10, borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: Light.skin.line },
  rounds: { gap: 12 },
  furtherRound: { marginTop: 8 },
});
