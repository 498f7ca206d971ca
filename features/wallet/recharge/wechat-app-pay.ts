import { ensureWechatRegistered } from '@/core/account/wechat';
import { ApiError } from '@/core/api/api-error';
import { type Fields, asRecord, firstText } from '@/core/api/readers';
import { createWechatPayOrder } from '@/core/commerce/payments';
import { NO_ANSWER, awaitWechatPay } from '@/core/commerce/wechat-pay';
import { Refusal } from '@/core/errors';
import { WechatNative, type WechatAppPayParams } from '@/core/platform/wechat-native';

/** "submitted": handed over inside WeChat's browser; the service confirms it later. */
export type PayResult = { status: 'success' | 'submitted' | 'cancelled' };

const NOT_OPENED = '微信支付拉起失败';
export const PAY_FAILED = `${NOT_OPENED}，请稍后重试`;
export const UNANSWERED = '未收到微信的支付结果';

const CANCEL_CODE = -2;

/** The first of the fields that is not blank, as it came. */
const readWechatPayField = (order: Fields, ...names: string[]) =>
  (names.map((name) => order[name]).find((value) => firstText(value)) ?? '') as string | number;

function normalizeWechatPayParams(order: Fields): WechatAppPayParams {
  // Names only: the values are signed.
  console.info('微信支付下单返回字段', Object.keys(order));
  const params = {
    partnerId: readWechatPayField(order, 'partnerId', 'partnerid'),
    prepayId: readWechatPayField(order, 'prepayId', 'prepayid'),
    nonceStr: readWechatPayField(order, 'nonceStr', 'noncestr'),
    timeStamp: String(readWechatPayField(order, 'timeStamp', 'timestamp')),
    package: readWechatPayField(order, 'package', 'packageValue'),
    sign: readWechatPayField(order, 'sign'),
  };
  const missing = Object.entries(params).flatMap(([name, value]) => (value === '' ? [name] : []));
  if (missing.length === 0) return params;
  console.info('微信支付缺失必需字段', missing);
  throw new ApiError('支付订单创建失败，请重试');
}

function loadWechatPayModule() {
  if (!WechatNative?.pay) throw new ApiError('当前安装包未接入微信支付，请使用安卓真机或最新安装包');
  return WechatNative as Required<Pick<typeof WechatNative, 'pay'>>;
}

function textOf(failure: unknown): string {
  const { message, errStr } = asRecord(failure) ?? {};
  return firstText(message, errStr);
}

function isWechatPayCancelled(failure: unknown): boolean {
  const { code, errCode } = asRecord(failure) ?? {};
  const text = textOf(failure);
  return Number(code ?? errCode) === CANCEL_CODE || text === String(CANCEL_CODE) || /cancel|取消/i.test(text);
}

export function readWechatPayErrorMessage(error: unknown, fallback = PAY_FAILED): string {
  if (error instanceof ApiError) return error.message;
  const text = textOf(error);
  if (/not installed|未安装/i.test(text)) return `${NOT_OPENED}，请检查微信是否安装`;
  if (/sign|包名|签名|sendReq|invoke returns false|请求发送失败/i.test(text)) {
    return `${NOT_OPENED}，请检查微信开放平台包名、签名和支付参数`;
  }
  return text || fallback;
}

/** Only WeChat can report a cancel: a refusal of the service that happens to speak of one must be shown. */
export async function payInWechat(params: WechatAppPayParams, takeLateSuccess: () => void): Promise<PayResult> {
  try {
    const result = await awaitWechatPay(loadWechatPayModule().pay(params), takeLateSuccess);
    if (result === NO_ANSWER) throw new ApiError(UNANSWERED);
    if (Number(result?.errCode ?? 0) !== 0) throw result;
    return { status: 'success' };
  } catch (failure) {
    if (failure instanceof ApiError) throw failure;
    if (isWechatPayCancelled(failure)) return { status: 'cancelled' };
    const { code, errCode } = asRecord(failure) ?? {};
    const isAnswer = Number.isFinite(Number(code ?? errCode ?? NaN));
    const text = readWechatPayErrorMessage(failure, isAnswer ? PAY_FAILED : UNANSWERED);
    // Nothing was paid after WeChat's own no, or where it didn't open. A module that merely broke off may have paid.
    throw isAnswer || text.startsWith(NOT_OPENED) ? new Refusal(text) : new ApiError(text);
  }
}

/** Whatever the service needs before WeChat can be opened. Its own failures stay what they are. */
export async function prepareWechatPay(planId: string): Promise<WechatAppPayParams> {
  try {
    await ensureWechatRegistered();
    loadWechatPayModule();
    return normalizeWechatPayParams(await createWechatPayOrder({ id: planId }));
  } catch (error) {
    throw error instanceof ApiError ? error : new ApiError(readWechatPayErrorMessage(error));
  }
}
