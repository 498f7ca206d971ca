import { createWechatH5PayOrder } from '@/core/commerce/payments';
import { pageUserAgent } from '@/core/platform/browser-page';

import { requestWechatH5PayOrder } from './wechat-h5-pay';

jest.mock('@/core/commerce/payments');
jest.mock('@/core/platform/browser-page');

const PARAMS = { appId: 'a', timeStamp: '1', nonceStr: 'n ', package: 'prepay_id=1', signType: 'RSA', paySign: 's' };

const outcome = (planId: unknown = '2') =>
  requestWechatH5PayOrder({ planId }).then(
    ({ status }) => status,
    (error: Error) => error.message,
  );

function bringBridge(result: unknown) {
  const invoke = jest.fn((_call, _params, answer) => answer(result));
  Object.assign(globalThis, { WeixinJSBridge: { invoke } });
  return invoke;
}

beforeEach(() => {
  Object.assign(globalThis, { WeixinJSBridge: undefined, document: undefined });
  jest.mocked(pageUserAgent).mockReturnValue('MicroMessenger/8');
  jest.mocked(createWechatH5PayOrder).mockResolvedValue({ ...PARAMS, orderNo: '7' });
});

it.each([
  [{ err_msg: 'get_brand_wcpay_request:ok' }, 'submitted'],
  [{ errMsg: ' get_brand_wcpay_request:cancel' }, 'cancelled'],
  [null, '微信支付失败，请稍后重试'],
])('reads the answer %j of the bridge', async (result, expected) => {
  const invoke = bringBridge(result);
  expect(await outcome()).toBe(expected);
  expect(invoke).toHaveBeenCalledWith('getBrandWCPayRequest', PARAMS, expect.anything());
});

it('refuses what can not be paid', async () => {
  expect(await outcome(1.5)).toBe('充值套餐信息无效，请重新选择');
  expect(await outcome()).toBe('当前微信支付能力不可用，请重新打开页面');
  bringBridge(null);
  jest.mocked(createWechatH5PayOrder).mockResolvedValueOnce({ ...PARAMS, timeStamp: 1 });
  expect(await outcome()).toBe('微信支付参数缺失，请重试');
  jest.mocked(pageUserAgent).mockReturnValueOnce('Chrome');
  expect(await outcome()).toBe('请在微信中打开充值页面后支付');
});

it('waits five seconds for the bridge', async () => {
  jest.useFakeTimers();
  const listeners = new Set<() => void>();
  const addEventListener = (_: string, listener: () => void) => listeners.add(listener);
  const removeEventListener = (_: string, listener: () => void) => listeners.delete(listener);
  Object.assign(globalThis, { document: { addEventListener, removeEventListener } });

  const tooLate = outcome();
  await jest.advanceTimersByTimeAsync(5000);
  expect(await tooLate).toBe('微信支付加载超时，请重新打开页面');

  const inTime = outcome();
  await jest.advanceTimersByTimeAsync(4999);
  bringBridge({ err_msg: 'get_brand_wcpay_request:ok' });
  for (const listener of listeners) listener();
  expect(await inTime).toBe('submitted');
  expect(listeners.size).toBe(0);
});
