import { ensureWechatRegistered } from '@/core/account/wechat';
import { callAsAccount } from '@/core/account/work';
import { ApiError } from '@/core/api/api-error';
import { readText } from '@/core/api/envelope';
import { asRecord, asText, firstText } from '@/core/api/readers';
import { NO_ANSWER, awaitWechatPay } from '@/core/commerce/wechat-pay';
import { Refusal, errorText, isLostAnswer } from '@/core/errors';
import { WechatNative, type WechatAppPayParams } from '@/core/platform/wechat-native';

import { createMallPayment } from '../api';

export type MallAppPayParams = WechatAppPayParams;

/** "submitted" is WeChat's word, not the service's: only the order tells whether it is paid. */
export type MallPaymentResult = { status: 'cancelled' | 'unanswered' | 'submitted' };

const MALFORMED = '微信支付参数格式异常，请重试';
const UNFINISHED = '微信支付未完成';
const CANCELLED_BY_USER = -2;

function requireParams<Name extends string>(data: unknown, names: Name[], read: (value: unknown) => string) {
  const params = names.map((name) => [name, read(asRecord(data)?.[name])]);
  if (params.some(([, value]) => !value)) throw new Refusal('微信支付参数缺失，请重新发起支付');
  return Object.fromEntries(params) as Record<Name, string>;
}

export function normalizeMallAppPayParams(data: unknown): MallAppPayParams {
  const params = requireParams(data, ['partnerId', 'prepayId', 'nonceStr', 'timeStamp', 'package', 'sign'], firstText);
  if (params.package !== 'Sign=WXPay') throw new Refusal(MALFORMED);
  return params;
}

/** For a payment within WeChat's own browser. */
export function normalizeMallH5PayParams(data: unknown) {
  const params = requireParams(data, ['appId', 'timeStamp', 'nonceStr', 'package', 'signType', 'paySign'], readText);
  if (!params.package.startsWith('prepay_id=') || params.signType !== 'RSA') throw new Refusal(MALFORMED);
  return params;
}

export function isMallAppPayCancelled(error: unknown): boolean {
  const { response, code, errCode, message, errStr } = asRecord(error) ?? {};
  const inner = asRecord(response);
  const text = firstText(message, errStr, inner?.errStr);
  return Number(inner?.errCode ?? code ?? errCode) === CANCELLED_BY_USER || /^-2$|cancel|取消/i.test(text);
}

/** The module's errors are plain ones, but their words are meant for the user. */
const wordsOf = (error: unknown) => asText(asRecord(error)?.message) || UNFINISHED;

function refuseWith(error: unknown): never {
  throw new Refusal(wordsOf(error));
}

/** Before WeChat opens no money can have moved, whatever became of the call. */
function refuseIfLost(error: unknown): never {
  throw isLostAnswer(error) ? new Refusal(errorText(error, UNFINISHED)) : error;
}

type Page = {
  isSeen: () => boolean;
  /** WeChat was silent for so long that this has ended as unanswered, and has been paid all the same. */
  takeLateSuccess: () => void;
};

async function payInWechat(orderNo: string, page: Page): Promise<MallPaymentResult> {
  if (!WechatNative?.pay) throw new Refusal('当前安装包未接入微信支付，请更新至最新版');
  if (!(await ensureWechatRegistered().catch(refuseWith))) throw new Refusal('微信支付初始化失败，请重试');
  if (WechatNative.isWXAppInstalled && !(await WechatNative.isWXAppInstalled().catch(refuseWith))) {
    throw new Refusal('请先安装微信客户端后再支付');
  }
  const reply = await callAsAccount(() => createMallPayment(orderNo, 'app')).catch(refuseIfLost);
  const params = normalizeMallAppPayParams(reply);
  if (!page.isSeen()) return { status: 'cancelled' };

  try {
    const takeLateSuccess = () => {
      payments.set(orderNo, Promise.resolve({ status: 'submitted' }));
      page.takeLateSuccess();
    };
    const answer = await awaitWechatPay(WechatNative.pay(params), takeLateSuccess);
    // The order's page asks the service what became of it.
    if (answer === NO_ANSWER) return { status: 'unanswered' };
    const { errCode, errStr } = asRecord(answer) ?? {};
    if (Number(errCode) === 0) return { status: 'submitted' };
    if (Number(errCode) === CANCELLED_BY_USER) return { status: 'cancelled' };
    throw new Error(asText(errStr));
  } catch (error) {
    if (isMallAppPayCancelled(error)) return { status: 'cancelled' };
    // No refusal: the service may know of a payment all the same.
    throw new ApiError(wordsOf(error));
  }
}

/**
 * By order number: payments under way, and those for which WeChat has taken the money. They outlive the order's page
 * and a change of account, as the service may hear of a payment late, and until then the order reads as unpaid.
 */
const payments = new Map<string, Promise<MallPaymentResult>>();

/**
 * Pays at most once in a run of the app: an order that WeChat has been paid for is "submitted" again, unasked. WeChat
 * opens only while the order's page `isSeen`: nobody would expect it over another one.
 */
export function requestMallWechatPayment(orderNo: string, page: Page): Promise<MallPaymentResult> {
  const known = payments.get(orderNo);
  if (known) return known;
  const payment = payInWechat(orderNo, page);
  payments.set(orderNo, payment);
  const forget = () => {
    if (payments.get(orderNo) === payment) payments.delete(orderNo);
  };
  payment.then(({ status }) => {
    if (status !== 'submitted') forget();
  }, forget);
  return payment;
}
