import { ApiError } from '@/core/api/api-error';

import { getWechatApiTicket } from './payments';
import {
  configureWechatH5Jssdk,
  ensureWechatH5JssdkReady,
  getCachedWechatTicket,
  normalizeWechatShareData,
  resolveWechatH5SignUrl,
  shareWechatH5Page,
  updateWechatH5ShareData,
} from './wechat-page';
import type { WechatPageScript } from './wechat-window';

jest.mock('./payments', () => ({ getWechatApiTicket: jest.fn() }));

const config = { appId: 'wx1', nonceStr: 'n', timestamp: 1, signature: 's' };
const userAgent = 'Mozilla/5.0 (iPhone) MicroMessenger/8.0';
const card = { title: ' 决赛 ', desc: '', imgUrl: '/a.png', link: 'https://talvo.test/events#top' };
const askTicket = jest.mocked(getWechatApiTicket);

type Callback = (reason?: { errMsg?: string }) => void;

/** A page script that answers a configuration only when told to. */
function pageScript() {
  const answers: { ready: Callback; error: Callback }[] = [];
  const wx = {
    config: jest.fn(),
    ready: jest.fn((ready: Callback): void => void answers.push({ ready, error: () => {} })),
    error: jest.fn((error: Callback) => void Object.assign(answers.at(-1) ?? {}, { error })),
    updateAppMessageShareData: jest.fn(({ success }) => success()),
    updateTimelineShareData: jest.fn(({ success }) => success()),
  } satisfies WechatPageScript;
  return { wx, answers };
}

const soon = () => new Promise((resolve) => setTimeout(resolve, 0));

it('runs one configuration at a time, and none again that holds', async () => {
  const { wx, answers } = pageScript();
  const configure = (signUrl: string) => configureWechatH5Jssdk({ config, signUrl, wxObject: wx });
  const first = configure('a');
  const same = configure('a');
  const other = configure('b');
  await soon();
  expect(wx.config).toHaveBeenCalledTimes(1);

  answers[0]?.error({ errMsg: 'invalid signature' });
  await expect(first).rejects.toThrow('invalid signature');
  await expect(same).rejects.toThrow('invalid signature');
  await soon();
  answers[1]?.ready();
  expect(await other).toBe(wx);
  expect(await configure('b')).toBe(wx);
  expect(wx.config).toHaveBeenCalledTimes(2);
});

it('lets the next configuration begin when one is never answered', async () => {
  jest.useFakeTimers();
  const { wx, answers } = pageScript();
  const silent = configureWechatH5Jssdk({ config, signUrl: 'c', wxObject: wx });
  const next = configureWechatH5Jssdk({ config, signUrl: 'd', wxObject: wx });
  const refused = expect(silent).rejects.toThrow('微信JSSDK初始化失败');
  await jest.advanceTimersByTimeAsync(15_000);
  await refused;
  answers[1]?.ready();
  expect(await next).toBe(wx);
  jest.useRealTimers();
});

it('keeps a signature, but not a failure', async () => {
  const cache = new Map();
  const requestTicket = jest
    .fn()
    .mockResolvedValueOnce({ ...config, timestamp: '1' })
    .mockResolvedValue(config);
  const ask = () => getCachedWechatTicket({ cache, requestTicket, signUrl: 'a' });
  await expect(ask()).rejects.toThrow('微信 JSSDK 签名数据无效');
  expect(await Promise.all([ask(), ask()])).toEqual([config, config]);
  expect(requestTicket).toHaveBeenCalledTimes(2);
});

it.each([
  ['https://talvo.test/first#x', 'https://talvo.test/first'],
  ['https://other.test/first', 'https://talvo.test/now?a=1'],
  ['', 'https://talvo.test/now?a=1'],
])('signs, on iOS and opened at "%s", %s', (entryUrl, signUrl) => {
  expect(resolveWechatH5SignUrl({ pageUrl: 'https://talvo.test/now?a=1#b', userAgent, entryUrl })).toBe(signUrl);
});

it.each([
  [{ title: ' ' }, '微信分享标题缺失'],
  [{ link: '/events' }, '微信分享页面地址无效'],
  [{ imgUrl: 'http://talvo.test/a.png' }, '微信分享图片地址无效，必须使用 HTTPS'],
])('refuses a card with %j', (fault, message) => {
  expect(() => normalizeWechatShareData({ ...card, ...fault })).toThrow(message);
});

it('tells an old WeChat from one that refuses the card', async () => {
  const { wx } = pageScript();
  const update = (changes: object) => updateWechatH5ShareData({ shareData: card, wxObject: { ...wx, ...changes } });
  await expect(update({ updateTimelineShareData: undefined })).rejects.toThrow('当前微信版本不支持页面分享配置');
  await expect(update({ updateTimelineShareData: ({ fail }: { fail: () => void }) => fail() })).rejects.toThrow(
    '微信分享数据更新失败',
  );
});

describe('in a page', () => {
  const page = globalThis as { wx?: WechatPageScript };
  afterEach(() => {
    delete page.wx;
    askTicket.mockReset();
  });

  it('sets the cards of the latest screen only', async () => {
    const { wx } = pageScript();
    wx.ready.mockImplementation((ready) => ready());
    page.wx = wx;
    askTicket.mockResolvedValue(config);

    await shareWechatH5Page({ shareData: card, userAgent, isLatest: () => false });
    expect(wx.updateTimelineShareData).not.toHaveBeenCalled();
    await shareWechatH5Page({ shareData: card, userAgent, isLatest: () => true });
    expect(askTicket.mock.calls).toEqual([[{ url: 'https://talvo.test/events' }]]);
    const sent = { title: '决赛', imgUrl: 'https://talvo.test/a.png', link: card.link };
    expect(wx.updateAppMessageShareData).toHaveBeenCalledWith(expect.objectContaining({ ...sent, desc: '' }));
    expect(wx.updateTimelineShareData).toHaveBeenCalledWith(expect.objectContaining(sent));
  });

  it('words every failure on the way to a configured page', async () => {
    const ready = (agent = userAgent) =>
      ensureWechatH5JssdkReady({ pageUrl: 'https://talvo.test/new', userAgent: agent });
    page.wx = pageScript().wx;
    await expect(ready('Chrome')).rejects.toThrow('当前环境不支持微信 H5 分享');
    askTicket.mockRejectedValueOnce(new ApiError('签名失败')).mockResolvedValueOnce({ ...config, signature: '' });
    await expect(ready()).rejects.toThrow('签名失败');
    await expect(ready()).rejects.toThrow('微信 JSSDK 配置失败');
  });
});
