import type { WechatPageScript, WechatWindow } from '@/core/commerce/wechat-window';

import { openWechatMerchantTransfer } from './merchant-transfer';

const info = { mchId: 'm', appId: 'a', package: 'p' };
const ticket = { appId: 'a', timestamp: 1, nonceStr: 'n', signature: 's' };
const NO_SCRIPT = '微信JSSDK加载失败，请刷新后重试';

const pageScript = (isSupported = true): WechatPageScript => ({
  config: () => {},
  ready: (ready) => ready(),
  error: () => {},
  checkJsApi: ({ success }) => success({ checkResult: { requestMerchantTransfer: isSupported } }),
});

const bridge = (answer?: object) => ({ invoke: jest.fn((_name, _parameters, done) => done(answer)) });

/** A page inside WeChat on which all goes well, but for `changes`. */
function pageWith(changes: Partial<WechatWindow> = {}) {
  const scripts: { id: string; src: string; onload?: () => void; remove: () => void }[] = [];
  const document = {
    readyState: 'complete',
    head: { append: (script: (typeof scripts)[number]) => void scripts.push(script) },
    createElement: () => ({ id: '', src: '', remove: () => void scripts.pop() }),
    getElementById: (id: string) => scripts.find((script) => script.id === id) ?? null,
    addEventListener: jest.fn(),
    removeEventListener: () => {},
  };
  const windowRef: WechatWindow = {
    document,
    location: { href: 'https://talvo.test/me/withdraw#top' },
    wx: pageScript(),
    WeixinJSBridge: bridge({ err_msg: 'requestMerchantTransfer:ok' }),
    ...changes,
  };
  const fetchApiTicket = jest.fn().mockResolvedValue(ticket);
  const transfer = { info, platform: 'web', userAgent: 'micromessenger/8', fetchApiTicket, windowRef };
  const open = (other = {}) => openWechatMerchantTransfer({ ...transfer, ...other }).catch((error: Error) => error);
  return { open, windowRef, document, scripts, fetchApiTicket };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it.each([
  ['请在微信网页端确认收款', { platform: 'android', info: {} }, {}],
  ['微信提现参数不完整，请稍后重试', { info: { ...info, package: '' } }, {}],
  ['请在微信内置浏览器中打开确认收款', { userAgent: 'Chrome' }, {}],
  ['当前环境不支持拉起微信确认收款', {}, { document: undefined }],
  ['微信JSSDK签名参数不完整，请稍后重试', { fetchApiTicket: async () => ({ ...ticket, timestamp: 0 }) }, {}],
  ['当前微信版本不支持确认收款，请升级微信后重试', {}, { wx: pageScript(false) }],
  ['requestMerchantTransfer:cancel', {}, { WeixinJSBridge: bridge({ errMsg: 'requestMerchantTransfer:cancel' }) }],
  ['拉起微信确认收款失败', {}, { WeixinJSBridge: bridge() }],
])('ends with %s', async (message, transfer, page) => {
  expect(await pageWith(page).open(transfer)).toEqual(new Error(message));
});

it('replaces a script that brought nothing, takes the other name of its object and waits for the bridge', async () => {
  const { open, windowRef, document, scripts, fetchApiTicket } = pageWith({ wx: undefined, WeixinJSBridge: undefined });
  scripts.push({ ...document.createElement(), id: 'wechat-jssdk' });
  const result = open({ info: { ...info, more: 1 } });
  expect(scripts).toMatchObject([{ id: 'wechat-jssdk', src: expect.stringMatching(/^https:/) }]);

  windowRef.jWeixin = pageScript();
  scripts[0]!.onload!();
  await jest.advanceTimersByTimeAsync(1000);
  windowRef.WeixinJSBridge = bridge({ errMsg: 'requestMerchantTransfer:ok' });
  document.addEventListener.mock.calls[0][1]();

  expect(await result).toEqual({ ok: true, message: '已拉起微信，请继续确认收款' });
  expect(fetchApiTicket).toHaveBeenCalledWith({ url: 'https://talvo.test/me/withdraw' });
  expect(windowRef.WeixinJSBridge.invoke).toHaveBeenCalledWith('requestMerchantTransfer', info, expect.any(Function));
});

it.each([
  [{ wx: undefined }, NO_SCRIPT],
  [{ WeixinJSBridge: undefined }, '拉起微信确认收款失败'],
])('gives up after 15 s (%#)', async (missing, message) => {
  const { open, scripts } = pageWith(missing);
  const result = open();
  await jest.advanceTimersByTimeAsync(15_000);
  expect([await result, scripts]).toEqual([new Error(message), []]);
});
