// What WeChat's browser puts on the window of a page: its page script and its bridge.
import { singleFlight, withTimeLimit } from '@/core/async';
import { Refusal } from '@/core/errors';
import { settings } from '@/core/settings';

import type { WechatPageSignature } from './payments';

export type ShareCard = { title: string; desc?: string; imgUrl: string; link: string };
type SetCard = (card: ShareCard & { success: () => void; fail: () => void }) => void;

/** What WeChat's page script offers; an old WeChat may lack the share cards. */
export type WechatPageScript = {
  config: (options: WechatPageSignature & { debug: boolean; jsApiList: string[] }) => void;
  ready: (callback: () => void) => void;
  error: (callback: (reason?: { errMsg?: string; errMessage?: string }) => void) => void;
  checkJsApi?: (check: {
    jsApiList: string[];
    success: (answer?: { checkResult?: Record<string, unknown> }) => void;
    fail: () => void;
  }) => void;
  updateAppMessageShareData?: SetCard;
  updateTimelineShareData?: SetCard;
};

export type WechatBridge = { invoke: (name: string, parameters: object, answer: (answer?: unknown) => void) => void };

type Script = { id: string; src: string; onload?: () => void; onerror?: () => void; remove: () => void };

type PageDocument = {
  readyState: string;
  head: { append: (script: Script) => void };
  createElement: (tag: 'script') => Script;
  getElementById: (id: string) => Script | null;
  addEventListener: (event: string, listener: () => void) => void;
  removeEventListener: (event: string, listener: () => void) => void;
};

export type WechatWindow = {
  document?: PageDocument;
  location?: { href: string };
  wx?: WechatPageScript;
  jWeixin?: WechatPageScript;
  WeixinJSBridge?: WechatBridge;
};

/** On a phone it holds none of this. */
export const ownWindow = globalThis as unknown as WechatWindow;

const SCRIPT_ID = 'wechat-jssdk';
const BRIDGE_READY = 'WeixinJSBridgeReady';
const LONGEST_WAIT_MS = 15_000;

const readPageScript = ({ wx, jWeixin }: WechatWindow) =>
  [wx, jWeixin].find((found) => [found?.config, found?.ready, found?.error].every((one) => typeof one === 'function'));

function scriptOnItsWay(page: PageDocument): Script {
  const present = page.getElementById(SCRIPT_ID);
  // In a page that has loaded, its own script has run as well, and will never report again.
  if (present && page.readyState !== 'complete') return present;
  present?.remove();
  const script = Object.assign(page.createElement('script'), { id: SCRIPT_ID, src: settings.wechatPageScript });
  page.head.append(script);
  return script;
}

const runPageScript = singleFlight(async (windowRef: WechatWindow, page: PageDocument) => {
  const script = scriptOnItsWay(page);
  const hasRun = new Promise<void>((done) => Object.assign(script, { onload: done, onerror: done }));
  await withTimeLimit(hasRun, LONGEST_WAIT_MS, new Error('The time is up')).catch(() => {});
  if (!readPageScript(windowRef)) script.remove();
});

/** Loads the script on first use: only a page inside WeChat ever needs it. Nothing where it could not be had. */
export async function loadWechatJssdk(windowRef = ownWindow): Promise<WechatPageScript | undefined> {
  if (!readPageScript(windowRef) && windowRef.document) await runPageScript(windowRef, windowRef.document);
  return readPageScript(windowRef);
}

type BridgeWait = { lateText: string; longestMs?: number; windowRef?: WechatWindow };

/** The bridge comes a moment after the page. Nothing where there is none to wait for; a late one is a refusal. */
export async function waitWeixinJSBridge(wait: BridgeWait): Promise<WechatBridge | undefined> {
  const { lateText, longestMs = LONGEST_WAIT_MS, windowRef = ownWindow } = wait;
  const page = windowRef.document;
  if (!windowRef.WeixinJSBridge && page?.addEventListener) {
    let onReady = () => {};
    const isReady = new Promise<void>((resolve) => (onReady = resolve));
    page.addEventListener(BRIDGE_READY, onReady);
    try {
      await withTimeLimit(isReady, longestMs, new Refusal(lateText));
    } finally {
      page.removeEventListener(BRIDGE_READY, onReady);
    }
  }
  return windowRef.WeixinJSBridge;
}
