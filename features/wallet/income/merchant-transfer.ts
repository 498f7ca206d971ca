import type { NumberOrText } from '@/core/api/envelope';
import { asNumber, asNumberOrText, asRecord, asText, firstText, recordOf } from '@/core/api/readers';
import type { getWechatApiTicket } from '@/core/commerce/payments';
import { configureWechatH5Jssdk, resolveWechatH5SignUrl } from '@/core/commerce/wechat-page';
import {
  type WechatBridge,
  type WechatPageScript,
  type WechatWindow,
  loadWechatJssdk,
  ownWindow,
  waitWeixinJSBridge,
} from '@/core/commerce/wechat-window';
import { Refusal } from '@/core/errors';
import { pageUserAgent } from '@/core/platform/browser-page';
import { isWechatH5Browser } from '@/core/platform/wechat-browser';

import type { WithdrawActionResult } from './withdraw-rules';

export const TRANSFER_OPENED = '已拉起微信，请继续确认收款';
export const TRANSFER_FAILED = '拉起微信确认收款失败';

const TRANSFER = 'requestMerchantTransfer';

/** What the service issues for the receipt of one withdrawal. */
export type WithdrawConfirmPackage = Record<'mchId' | 'appId' | 'package', NumberOrText>;

const readPackage = recordOf({ mchId: asNumberOrText, appId: asNumberOrText, package: asNumberOrText });
const readSignature = recordOf({ appId: asText, timestamp: asNumber, nonceStr: asText, signature: asText });

export function requirePackage(reply: unknown): WithdrawConfirmPackage {
  const info = readPackage(reply);
  if (!Object.values(info).every(Boolean)) throw new Refusal('微信提现参数不完整，请稍后重试');
  return info;
}

export function normalizeWechatTransferResult(answer?: unknown): WithdrawActionResult {
  const { err_msg, errMsg } = asRecord(answer) ?? {};
  const status = firstText(err_msg, errMsg);
  if (status === `${TRANSFER}:ok`) return { ok: true, message: TRANSFER_OPENED };
  return { ok: false, message: status || TRANSFER_FAILED };
}

function checkMerchantTransferSupport(wxObject: WechatPageScript): Promise<void> {
  return new Promise((resolve, reject) => {
    const fail = () => reject(new Refusal('检测微信确认收款能力失败'));
    if (!wxObject.checkJsApi) return fail();
    wxObject.checkJsApi({
      jsApiList: [TRANSFER],
      success: (answer) =>
        answer?.checkResult?.[TRANSFER]
          ? resolve()
          : reject(new Refusal('当前微信版本不支持确认收款，请升级微信后重试')),
      fail,
    });
  });
}

const invokeWechatBridge = (bridge: WechatBridge, info: WithdrawConfirmPackage) =>
  new Promise((answer) => bridge.invoke(TRANSFER, info, answer));

type Transfer = {
  info?: Partial<WithdrawConfirmPackage>;
  platform: string;
  userAgent?: string;
  fetchApiTicket?: typeof getWechatApiTicket;
  windowRef?: WechatWindow;
};

/** Lets the user confirm a payout. Only a page inside WeChat can; everywhere else it fails with what to do instead. */
export async function openWechatMerchantTransfer(transfer: Transfer): Promise<WithdrawActionResult> {
  const { platform, userAgent = pageUserAgent(), fetchApiTicket, windowRef = ownWindow } = transfer;
  if (platform !== 'web') throw new Refusal('请在微信网页端确认收款');
  const info = requirePackage(transfer.info);
  if (!isWechatH5Browser(userAgent)) throw new Refusal('请在微信内置浏览器中打开确认收款');
  if (!fetchApiTicket) throw new Refusal('微信签名服务未就绪');
  if (!windowRef.document) throw new Refusal('当前环境不支持拉起微信确认收款');

  const wxObject = await loadWechatJssdk(windowRef);
  if (!wxObject) throw new Refusal('微信JSSDK加载失败，请刷新后重试');
  const signUrl = resolveWechatH5SignUrl({ pageUrl: windowRef.location?.href ?? '', userAgent });
  const config = readSignature(await fetchApiTicket({ url: signUrl }));
  if (!Object.values(config).every(Boolean)) throw new Refusal('微信JSSDK签名参数不完整，请稍后重试');
  await configureWechatH5Jssdk({ config, signUrl, wxObject });
  await checkMerchantTransferSupport(wxObject);

  const bridge = await waitWeixinJSBridge({ lateText: TRANSFER_FAILED, windowRef });
  if (!bridge) throw new Refusal(TRANSFER_FAILED);
  const result = normalizeWechatTransferResult(await invokeWechatBridge(bridge, info));
  if (!result.ok) throw new Refusal(result.message);
  return result;
}
