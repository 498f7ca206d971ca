import { type NumberOrText } from '@/core/api/envelope';
import { asNumberOrNull, asRecord, isWhole } from '@/core/api/readers';
import { Refusal } from '@/core/errors';

import {
  type FeeCarrier,
  hasDiscount,
  isFreeRegistration,
  registrationRefundText,
  validateRegistrationFeeSnapshot,
} from './fees';
import {
  type SquadRegistration,
  type SquadRegistrationPayment,
  type SquadRegistrationQuote,
  readSquadPayment,
  readSquadRegistrationList,
} from './squad-records';

export const SQUAD_PAYMENT_STATUS = Object.freeze({ paid: 'paid', refunded: 'refunded' });
const SQUAD_WITHDRAWABLE_STATUSES = ['submitted', 'approved'];
const SQUAD_QUALIFICATION_CANCELLED = 'cancelled';
const HIGHEST_FEE = 1_000_000_000;

export const REGISTRATION_STATUS_LABELS = new Map([
  ['draft', '名单草稿'],
  ['submitted', '报名待审核'],
  ['approved', '报名审核通过'],
  ['rejected', '报名已驳回'],
  ['withdrawn', '报名已撤回'],
  ['locked', '报名已锁定'],
  ['cancelled', '赛事已取消'],
]);

const isKnownStatus = (status: unknown) => Object.values<unknown>(SQUAD_PAYMENT_STATUS).includes(status);
const isSameId = (sent: unknown, held: NumberOrText) => asNumberOrNull(sent) === Number(held);

export const isRefunded = (payment?: SquadRegistrationPayment | null) =>
  payment?.status === SQUAD_PAYMENT_STATUS.refunded;

export const isQualificationCancelled = (squad: SquadRegistration) =>
  squad.qualification_status === SQUAD_QUALIFICATION_CANCELLED;

export function requireSquadFee(value: unknown): number {
  if (!isWhole(value, 0) || value > HIGHEST_FEE) throw new Refusal('报名费用数据不完整，请重新加载');
  return value;
}

/** The quote with all its fields. Its two ids become numbers: stored as texts, they could never be read back. */
export function validateSquadQuote(value: unknown, payer: NumberOrText, squadId: NumberOrText): SquadRegistrationQuote {
  const quote = asRecord(value) ?? {};
  const { category_id, balance_diamonds, quote_version } = quote;
  const fee_diamonds = requireSquadFee(quote.fee_diamonds);
  const isSound =
    isSameId(quote.squad_id, squadId) &&
    isSameId(quote.payer_user_id, payer) &&
    isWhole(category_id, 1) &&
    typeof balance_diamonds === 'number' &&
    Number.isFinite(balance_diamonds) &&
    balance_diamonds >= 0 &&
    typeof quote_version === 'string' &&
    /^[\da-f]{64}$/i.test(quote_version);
  if (!isSound) throw new Refusal('报名报价数据不完整或账号已变化，请重新加载');
  validateRegistrationFeeSnapshot(quote, fee_diamonds);
  const ids = { squad_id: Number(squadId), payer_user_id: Number(payer), category_id };
  return { ...quote, ...ids, fee_diamonds, balance_diamonds, quote_version };
}

export function validateSquadPayment(
  value: unknown,
  payer: NumberOrText,
  squadId: NumberOrText,
  expectedAmount?: number,
): SquadRegistrationPayment {
  const payment = asRecord(value) ?? {};
  const amount = requireSquadFee(payment.amount_diamonds);
  const isSound =
    isWhole(payment.id, 1) &&
    isSameId(payment.payer_user_id, payer) &&
    isSameId(payment.squad_id, squadId) &&
    isKnownStatus(payment.status) &&
    amount === (expectedAmount ?? amount);
  if (!isSound) throw new Refusal('报名付款结果暂未确认，请继续查询原请求');
  return readSquadPayment(validateRegistrationFeeSnapshot(payment, amount));
}

export const canWithdrawSquadRegistration = (squad: SquadRegistration, isCaptain: boolean, signupLocked: boolean) =>
  isCaptain &&
  !signupLocked &&
  squad.can_withdraw &&
  SQUAD_WITHDRAWABLE_STATUSES.includes(squad.status) &&
  !isQualificationCancelled(squad) &&
  (!squad.payment || isKnownStatus(squad.payment.status));

/** The service has no code for it, only its text. */
export const isMissingPlatformTeamError = (text: unknown) =>
  typeof text === 'string' && /请先(创建或)?加入(一个)?平台战队/.test(text);

/** One squad out of the reply to "registration-list", with what its detail and success pages say of it. */
export function selectSquadRegistration(reply: unknown, categoryId: NumberOrText, squadId: NumberOrText) {
  if (!isWhole(Number(squadId), 1)) throw new Refusal('缺少小队编号，请进入报名管理查看当前报名');
  const registrations = readSquadRegistrationList(reply, categoryId);
  if (!registrations) throw new Refusal('报名详情数据不完整，请重试');
  const { category, team, list } = registrations;
  const squad = list.find(({ id }) => id === Number(squadId));
  if (!squad?.members) throw new Refusal('未找到当前账号的小队报名，请进入报名管理核对');
  if (squad.payment && squad.payment.squad_id !== squad.id) throw new Refusal('报名付款记录与小队不匹配，请重新加载');

  const qualificationCancelled = isQualificationCancelled(squad);
  const isRejected = squad.status === 'rejected';
  const given = qualificationCancelled ? squad.qualification_reason : isRejected && squad.review_reason;
  return {
    ...squad,
    members: squad.members,
    qualificationCancelled,
    category,
    team,
    title: qualificationCancelled
      ? '参赛资格已取消'
      : (REGISTRATION_STATUS_LABELS.get(squad.status) ?? '报名状态待确认'),
    reason: given || (isRejected ? '请联系赛事运营确认驳回原因' : ''),
    canManage: !!team?.is_captain,
  };
}
export type SelectedSquadRegistration = ReturnType<typeof selectSquadRegistration>;

export function squadPaymentText(payment?: SquadRegistrationPayment | null): string {
  if (!payment || payment.amount_diamonds === null) return '费用待确认';
  if (!isKnownStatus(payment.status)) return '付款状态待确认';
  const amount = payment.amount_diamonds;
  if (isFreeRegistration(amount, payment))
    return isRefunded(payment) ? '免费报名已退回，无需退款' : '免费报名，无需支付';
  return `${isRefunded(payment) ? '已退还' : '已支付'} ${amount} 钻石${payment.refund_pending ? ' · 退款处理中' : ''}`;
}

/** For the payment of a registration that was rejected. */
export function squadPreviousPaymentText(payment?: SquadRegistrationPayment | null): string {
  if (!payment || payment.amount_diamonds === null) return '上次报名费用待确认';
  if (!isKnownStatus(payment.status)) return '上次报名付款状态待确认';
  const amount = payment.amount_diamonds;
  if (isFreeRegistration(amount, payment)) return '上次为免费报名，无需退款';
  if (hasDiscount(payment) && isRefunded(payment)) return `上次实付 ${amount} 钻石已退还，抵用券已退回持有人`;
  if (payment.refund_pending) return `上次报名费 ${amount} 钻石退款处理中`;
  return isRefunded(payment) ? `上次报名费 ${amount} 钻石已退还原付款账户` : `上次报名已支付 ${amount} 钻石`;
}

/** The texts of the way to a registration, which speak of no money where it is free. */
export function squadSignupCopy(amount: unknown, snapshot?: FeeCarrier) {
  if (isFreeRegistration(amount, snapshot)) {
    return {
      free: true,
      hint: '提交前会再次校验名单与报名名额',
      roster: '成员已选好，请确认名单后报名',
      confirmation: '本次免费报名，无需支付',
      confirmAction: '确认免费报名',
      withdrawal: '本次免费报名，撤回或审核驳回无需退款；重新报名需再次确认名单。',
    };
  }
  return {
    free: false,
    hint: '支付前会再次校验名单、名额与余额',
    roster: '成员已选好，请确认扣款账户后报名',
    confirmation: `本账户确认支付 ${isWhole(amount, 0) ? amount : '待确认'} 钻石`,
    confirmAction: '确认报名并支付',
    withdrawal: hasDiscount(snapshot)
      ? `${registrationRefundText({ ...snapshot, amount_diamonds: amount })}纪律原因取消参赛资格不退款。重新报名会重新计算优惠。`
      : '未锁定前撤回、审核拒绝或赛事取消时，报名费用全额退还原付款账户；纪律原因取消参赛资格不退款。重新报名需要重新支付。',
  };
}
