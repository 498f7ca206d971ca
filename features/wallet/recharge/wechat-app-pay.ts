import { ensureWechatRegistered } from '@/core/account/wechat';
import { ApiError } from '@/core/api/api-error';
import { type Fields, asRecord, firstText } from '@/core/api/readers';
import { createWechatPayOrder } from '@/core/commerce/payments';
import { awaitWechatPay } from '@/core/commerce/wechat-pay';
import type { Deed } from '@/core/deeds';
import { WechatNative, type WechatAppPayParams } from '@/core/platform/wechat-native';

/** "submitted": handed over inside WeChat's browser; the service confirms it later. */
export type PayResult = { status: 'success' | 'submitted' | 'cancelled' };

export const PAY_FAILED = '微信支付拉起失败，请稍后重试';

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
  if (/not installed|未安装/i.test(text)) return '微信支付拉起失败，请检查微信是否安装';
  if (/sign|包名|签名|sendReq|invoke returns false|请求发送失败/i.test(text)) {
    return '微信支付拉起失败，请检查微信开放平台包名、签名和支付参数';
  }
  return text || fallback;
}

/** Only WeChat can report a cancel: a refusal of the service that happens to speak of one must be shown. */
async function payInWechat(params: WechatAppPayParams, takeLateSuccess: () => void): Promise<PayResult> {
  try {
    const result = await awaitWechatPay(loadWechatPayModule().pay(params), takeLateSuccess);
    if (Number(result?.errCode ?? 0) !== 0) throw result;
    return { status: 'success' };
  } catch (failure) {
    if (isWechatPayCancelled(failure)) return { status: 'cancelled' };
    throw failure;
  }
}

/** The service's own failures stay what they are: "sign in first" is answered with the login prompt. */
function fail(error: unknown): never {
  throw error instanceof ApiError ? error : new ApiError(readWechatPayErrorMessage(error));
}

async function prepareWechatPay(planId: string) {
  await ensureWechatRegistered();
  loadWechatPayModule();
  return normalizeWechatPayParams(await createWechatPayOrder({ id: planId }));
}

type AppPay = {
  planId: string;
  isSeen: () => boolean;
  /** WeChat was silent for so long that the payment has ended as cancelled, and has been paid all the same. */
  takeLateSuccess: () => void;
};

/** Pays for a tier in the WeChat app, which opens only while `isSeen`: nobody would expect it over another page. */
export const requestWechatAppPayOrder = ({
  planId,
  isSeen,
  takeLateSuccess,
}: AppPay): Deed<PayResult, WechatAppPayParams> => ({
  prepare: () => prepareWechatPay(planId).catch(fail),
  send: async (params) => {
    if (!isSeen()) return { status: 'cancelled' };
    return payInWechat(params, takeLateSuccess).catch(fail);
  },
  failed: PAY_FAILED,
});
