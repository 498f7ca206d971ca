// Recharging in a page that runs inside WeChat's browser. No screen offers it yet.
import { ApiError } from '@/core/api/api-error';
import { readText } from '@/core/api/envelope';
import { asRecord, firstText } from '@/core/api/readers';
import { createWechatH5PayOrder } from '@/core/commerce/payments';
import { type WechatBridge, waitWeixinJSBridge } from '@/core/commerce/wechat-window';
import { Refusal } from '@/core/errors';
import { pageUserAgent } from '@/core/platform/browser-page';
import { isWechatH5Browser } from '@/core/platform/wechat-browser';

import { PAY_FAILED, type PayResult } from './wechat-app-pay';

const NO_BRIDGE = '当前微信支付能力不可用，请重新打开页面';
const BRIDGE_WAIT_MS = 5000;

const PAY_FIELDS = ['appId', 'timeStamp', 'nonceStr', 'package', 'signType', 'paySign'] as const;

type WechatH5PayParams = Record<(typeof PAY_FIELDS)[number], string>;

const waitForWechatBridge = () =>
  waitWeixinJSBridge({ lateText: '微信支付加载超时，请重新打开页面', longestMs: BRIDGE_WAIT_MS });

export function normalizeWechatH5RechargePlanId(planId: unknown): number {
  const id = Number(planId);
  if (!Number.isInteger(id) || id <= 0) throw new Refusal('充值套餐信息无效，请重新选择');
  return id;
}

/** Untrimmed: the signature covers them as they are. */
export function normalizeWechatH5PayParams(params: unknown): WechatH5PayParams {
  const fields = asRecord(params) ?? {};
  if (!PAY_FIELDS.every((name) => readText(fields[name]))) throw new Refusal('微信支付参数缺失，请重试');
  return Object.fromEntries(PAY_FIELDS.map((name) => [name, fields[name]])) as WechatH5PayParams;
}

export function invokeWechatH5Pay({ bridge, payParams }: { bridge?: WechatBridge | null; payParams: unknown }) {
  if (typeof bridge?.invoke !== 'function') return Promise.reject(new Refusal(NO_BRIDGE));
  const params = normalizeWechatH5PayParams(payParams);
  return new Promise<PayResult>((resolve, reject) => {
    const onAnswer = (result: unknown) => {
      const { err_msg, errMsg } = asRecord(result) ?? {};
      const outcome = firstText(err_msg, errMsg);
      if (outcome === 'get_brand_wcpay_request:ok') resolve({ status: 'submitted' });
      else if (outcome === 'get_brand_wcpay_request:cancel') resolve({ status: 'cancelled' });
      else reject(new Refusal('微信支付失败，请稍后重试'));
    };
    try {
      bridge.invoke('getBrandWCPayRequest', params, onAnswer);
    } catch {
      reject(new Refusal(PAY_FAILED));
    }
  });
}

export const readWechatH5PayErrorMessage = (error: unknown, fallback = PAY_FAILED): string =>
  (error instanceof Error && error.message.trim()) || fallback;

export async function requestWechatH5PayOrder({ planId }: { planId: unknown }): Promise<PayResult> {
  if (!isWechatH5Browser(pageUserAgent())) throw new ApiError('请在微信中打开充值页面后支付');
  try {
    const payParams = await createWechatH5PayOrder({ id: normalizeWechatH5RechargePlanId(planId) });
    return await invokeWechatH5Pay({ bridge: await waitForWechatBridge(), payParams });
  } catch (error) {
    throw new ApiError(readWechatH5PayErrorMessage(error));
  }
}
