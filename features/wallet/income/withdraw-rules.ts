import { asNumber, asNumberOrNull, asNumberOrText, asText, listOf, recordOf } from '@/core/api/readers';

export const WITHDRAW_TYPE = { BANK: 1, WECHAT_BALANCE: 2, WECHAT_QR: 3, ALIPAY_QR: 4 } as const;
export const WITHDRAW_SOURCE = { APP: 'app', H5: 'h5' } as const;
export type WithdrawSource = (typeof WITHDRAW_SOURCE)[keyof typeof WITHDRAW_SOURCE];

/** In coins. */
export const MIN_WITHDRAW_AMOUNT = 10;

export const WITHDRAW_TYPE_META: Record<number, { label: string }> = {
  [WITHDRAW_TYPE.BANK]: { label: '银行卡' },
  [WITHDRAW_TYPE.WECHAT_BALANCE]: { label: '微信零钱' },
  [WITHDRAW_TYPE.WECHAT_QR]: { label: '微信收款码' },
  [WITHDRAW_TYPE.ALIPAY_QR]: { label: '支付宝收款码' },
};

export type WithdrawStatus = { label: string; tone: 'pending' | 'success' | 'danger' | 'warning' };

export const WITHDRAW_STATUS_META: Record<number, WithdrawStatus> = {
  0: { label: '待审核', tone: 'pending' },
  1: { label: '提现成功', tone: 'success' },
  2: { label: '审核不通过', tone: 'danger' },
  3: { label: '待确认收款', tone: 'warning' },
};

/** As it came, neither rounded nor grouped. */
export const formatAmount = (value: unknown): string => asText(value) || '0';

const readRecordFields = recordOf({
  id: asNumberOrText,
  money: formatAmount,
  type: asNumber,
  name: asText,
  /** In yuan. */
  pay_money: formatAmount,
  /** The fee, in coins. */
  shouxufei: formatAmount,
  is_check: (value) => asNumberOrNull(value) ?? -1,
  /** Where it was asked for. */
  lailu: asText,
  remark: asText,
  create_time: asText,
});

export const readGiftIncomeSummary = recordOf({
  /** Left as it came: absent is "not known", null is 0. */
  canWithdrawMoney: (value) => value,
  zong_money: formatAmount,
  freezeMoney: formatAmount,
  yitixian: formatAmount,
  gift_tixian_name: (value) => asText(value) || '礼物币',
  /** Coins for one yuan. */
  gift_tixian_bili: formatAmount,
  /** The fee, in percent. */
  tixian_shouxufei: formatAmount,
  list: listOf((row) => ({ ...readRecordFields(row), canConfirm: row.is_check === 3 })),
});
export type GiftIncomeSummary = ReturnType<typeof readGiftIncomeSummary>;
export type GiftWithdrawRecord = GiftIncomeSummary['list'][number];

export type WithdrawActionResult = { ok: boolean; message: string };

type WithdrawInput = { tiMoney?: string | number | null; canWithdrawMoney?: unknown };

/** Why the amount can't be asked for; null where it can. */
export function validateWithdrawInput({ tiMoney, canWithdrawMoney }: WithdrawInput): string | null {
  const amount = Number(tiMoney);
  const limit = Number(canWithdrawMoney);
  if (!(amount > 0)) return '请填写提现数量';
  if (amount < MIN_WITHDRAW_AMOUNT) return `提现数量不能小于${MIN_WITHDRAW_AMOUNT}`;
  if (!Number.isFinite(limit)) return '收入信息未加载，请稍后重试';
  return amount > limit ? '提现数量大于可提现数量' : null;
}

/** A receipt is confirmed where the withdrawal was asked for. */
export function sourceMismatchMessage(source: string): string {
  if (source === WITHDRAW_SOURCE.H5) return '请用微信网页端确认收款';
  return source === WITHDRAW_SOURCE.APP ? '请打开App确认收款' : '请在原申请端确认收款';
}
