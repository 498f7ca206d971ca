import { ApiError } from '@/core/api/api-error';
import { isObject, readText } from '@/core/api/envelope';
import { createQueue, withTimeLimit } from '@/core/async';
import { Refusal } from '@/core/errors';
import { entryAddress } from '@/core/platform/browser-page';
import { isIosWechatH5Browser, isWechatH5Browser, parseWebAddress } from '@/core/platform/wechat-browser';

import { type WechatPageSignature, getWechatApiTicket } from './payments';
import { type ShareCard, type WechatPageScript, loadWechatJssdk } from './wechat-window';

export type WechatJssdkConfig = WechatPageSignature;

export type WechatShareData = { title: string; desc: string; imgUrl: string; link: string };

export const WECHAT_JSSDK_API_LIST = Object.freeze([
  'updateAppMessageShareData',
  'updateTimelineShareData',
  'checkJsApi',
  'requestMerchantTransfer',
]);

export function normalizeWechatJssdkConfig(reply: unknown): WechatJssdkConfig {
  const { appId, nonceStr, timestamp, signature } = isObject(reply) ? reply : {};
  const isSound = [appId, nonceStr, signature].every(readText) && Number.isInteger(timestamp) && Number(timestamp) > 0;
  if (!isSound) throw new Refusal('微信 JSSDK 签名数据无效');
  return { appId, nonceStr, timestamp, signature } as WechatJssdkConfig;
}

/** The form in which an address is signed: in full, without its fragment. */
export function getWechatSignUrl(address: string): string {
  const url = parseWebAddress(address);
  if (!url) throw new Refusal('页面 URL 无效，无法配置微信分享');
  return url.href.replace(/#.*/s, '');
}

let recordedEntryUrl = '';

/** The first address counts for the life of the page. */
export function initializeWechatH5EntryUrl(address: string): string {
  if (!recordedEntryUrl && parseWebAddress(address)) recordedEntryUrl = getWechatSignUrl(address);
  return recordedEntryUrl;
}

type PageInWechat = { pageUrl: string; userAgent: string };

/** On iOS WeChat checks the address at which the page was opened, wherever it has moved since. */
export function resolveWechatH5SignUrl({
  pageUrl,
  userAgent,
  entryUrl = initializeWechatH5EntryUrl(entryAddress),
}: PageInWechat & { entryUrl?: string }): string {
  const signUrl = getWechatSignUrl(pageUrl);
  const entry = isIosWechatH5Browser(userAgent) ? parseWebAddress(entryUrl) : null;
  return entry?.origin === new URL(signUrl).origin ? getWechatSignUrl(entryUrl) : signUrl;
}

type TicketRequest = {
  cache: Map<string, Promise<WechatJssdkConfig>>;
  requestTicket: (signUrl: string) => Promise<unknown>;
  signUrl: string;
};

export function getCachedWechatTicket({ cache, requestTicket, signUrl }: TicketRequest): Promise<WechatJssdkConfig> {
  const cached = cache.get(signUrl);
  if (cached) return cached;
  const own = Promise.resolve(signUrl).then(requestTicket).then(normalizeWechatJssdkConfig);
  cache.set(signUrl, own);
  own.catch(() => cache.delete(signUrl));
  return own;
}

const CONFIGURATION_LIMIT_MS = 15_000;

/** One that is never answered would hold up all that wait for their turn. */
function runConfiguration(wxObject: WechatPageScript, config: WechatJssdkConfig): Promise<void> {
  const failed = '微信JSSDK初始化失败';
  const answer = new Promise<void>((resolve, reject) => {
    try {
      wxObject.config({ ...config, debug: false, jsApiList: [...WECHAT_JSSDK_API_LIST] });
    } catch {
      reject(new Refusal(failed));
      return;
    }
    wxObject.ready(resolve);
    wxObject.error((reason) => reject(new Refusal(reason?.errMsg || reason?.errMessage || failed)));
  });
  return withTimeLimit(answer, CONFIGURATION_LIMIT_MS, new Refusal(failed));
}

type Configuration = { config: WechatJssdkConfig; signUrl: string; wxObject: WechatPageScript | undefined };

const inTurn = createQueue();
const configuring = new Map<string, Promise<WechatPageScript>>();
let configured: Pick<Configuration, 'signUrl' | 'wxObject'> = { signUrl: '', wxObject: undefined };

/** The page script bears one configuration at a time, and none twice. */
export async function configureWechatH5Jssdk({ config, signUrl, wxObject }: Configuration): Promise<WechatPageScript> {
  if (!signUrl || typeof wxObject?.config !== 'function') throw new Refusal('微信JSSDK初始化参数无效');
  const running = configuring.get(signUrl);
  if (running) return running;

  const own = inTurn(async () => {
    if (configured.signUrl !== signUrl || configured.wxObject !== wxObject) {
      await runConfiguration(wxObject, config);
      configured = { signUrl, wxObject };
    }
    return wxObject;
  }).finally(() => configuring.delete(signUrl));
  configuring.set(signUrl, own);
  return own;
}

const tickets: TicketRequest['cache'] = new Map();
const requestTicket = (url: string) => getWechatApiTicket({ url });

export async function ensureWechatH5JssdkReady({ pageUrl, userAgent }: PageInWechat): Promise<WechatPageScript> {
  if (!isWechatH5Browser(userAgent)) throw new ApiError('当前环境不支持微信 H5 分享');
  const wxObject = await loadWechatJssdk();
  if (!wxObject) throw new ApiError('微信 JSSDK 未加载');
  const signUrl = resolveWechatH5SignUrl({ pageUrl, userAgent });
  try {
    const config = await getCachedWechatTicket({ cache: tickets, requestTicket, signUrl });
    return await configureWechatH5Jssdk({ config, signUrl, wxObject });
  } catch (error) {
    const isOfTheService = error instanceof ApiError && !(error instanceof Refusal);
    throw isOfTheService ? error : new ApiError('微信 JSSDK 配置失败');
  }
}

function readShareImage(imgUrl: string, link: URL): URL {
  try {
    return new URL(imgUrl, link.origin);
  } catch {
    throw new Refusal('微信分享图片地址无效');
  }
}

export function normalizeWechatShareData(card: WechatShareData): WechatShareData {
  const link = parseWebAddress(card.link);
  if (!link) throw new Refusal('微信分享页面地址无效');
  const image = readShareImage(card.imgUrl, link);
  const title = readText(card.title);
  if (!title) throw new Refusal('微信分享标题缺失');
  if (image.protocol !== 'https:') throw new Refusal('微信分享图片地址无效，必须使用 HTTPS');
  return { title, desc: readText(card.desc), imgUrl: image.href, link: link.href };
}

type CardName = 'updateAppMessageShareData' | 'updateTimelineShareData';

function setCard(wxObject: WechatPageScript, name: CardName, card: ShareCard): Promise<void> {
  return new Promise((resolve, reject) => {
    const fail = () => reject(new ApiError('微信分享数据更新失败'));
    if (!wxObject[name]) {
      reject(new ApiError('当前微信版本不支持页面分享配置'));
      return;
    }
    try {
      wxObject[name]({ ...card, success: () => resolve(), fail });
    } catch {
      fail();
    }
  });
}

/** Sets the card for a chat and the one for the user's own timeline, which has no description. */
export async function updateWechatH5ShareData({
  shareData,
  wxObject,
}: {
  shareData: WechatShareData;
  wxObject: WechatPageScript;
}): Promise<void> {
  const { desc, ...card } = normalizeWechatShareData(shareData);
  await Promise.all([
    setCard(wxObject, 'updateAppMessageShareData', { ...card, desc }),
    setCard(wxObject, 'updateTimelineShareData', card),
  ]);
}

type PageShare = { shareData: WechatShareData; userAgent: string; isLatest: () => boolean };

/** Gives the open page its cards, unless others were asked for while the script got ready. */
export async function shareWechatH5Page({ shareData, userAgent, isLatest }: PageShare): Promise<void> {
  const wxObject = await ensureWechatH5JssdkReady({ pageUrl: shareData.link, userAgent });
  if (isLatest()) await updateWechatH5ShareData({ shareData, wxObject });
}
