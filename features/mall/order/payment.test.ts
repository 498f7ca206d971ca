import { allowAccountSessionAccess } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { Refusal, errorText } from '@/core/errors';
import { WechatNative } from '@/core/platform/wechat-native';

import { createMallPayment } from '../api';
import { normalizeMallH5PayParams, requestMallWechatPayment } from './payment';

const mockRegister = jest.fn();
let mockLateSuccess: () => void;
jest.mock('@/core/account/wechat', () => ({ ensureWechatRegistered: () => mockRegister() }));
jest.mock('@/core/account/session', () => ({ readSession: async () => ({ loginToken: 'secret', userId: 1 }) }));
jest.mock('@/core/commerce/wechat-pay', () => ({
  NO_ANSWER: 'no answer',
  awaitWechatPay: (payment: unknown, takeLateSuccess: () => void) => {
    mockLateSuccess = takeLateSuccess;
    return payment;
  },
}));
jest.mock('@/core/platform/wechat-native', () => ({ WechatNative: {} }));
jest.mock('../api', () => ({ createMallPayment: jest.fn() }));

const PARAMS = { partnerId: 'p', prepayId: 'id', nonceStr: 'n', timeStamp: '17', package: 'Sign=WXPay', sign: 's' };
const service = jest.mocked(createMallPayment);
const pay = jest.fn();
const page = { isSeen: jest.fn(), takeLateSuccess: jest.fn() };
const isWXAppInstalled = jest.fn();
let orders = 0;

/** The status, or the text that the user is shown. */
const press = () =>
  requestMallWechatPayment(`M${orders}`, page).then(
    ({ status }) => status,
    (error: unknown) => errorText(error, 'hidden'),
  );

beforeEach(() => {
  orders += 1;
  allowAccountSessionAccess();
  jest.resetAllMocks();
  Object.assign(WechatNative!, { pay, isWXAppInstalled });
  page.isSeen.mockReturnValue(true);
  mockRegister.mockResolvedValue(true);
  isWXAppInstalled.mockResolvedValue(true);
  service.mockResolvedValue(PARAMS);
  pay.mockResolvedValue({ errCode: 0 });
});

it.each([
  ['当前安装包未接入微信支付，请更新至最新版', () => delete WechatNative!.pay],
  ['微信支付初始化失败，请重试', () => mockRegister.mockResolvedValue(false)],
  ['注册已取消', () => mockRegister.mockRejectedValue(new Error('注册已取消'))],
  ['请先安装微信客户端后再支付', () => isWXAppInstalled.mockResolvedValue(false)],
])('says %s before the service is asked', async (text, arrange) => {
  arrange();
  expect(await press()).toBe(text);
  expect(service).not.toHaveBeenCalled();
});

it.each([
  [{ partnerId: undefined, partnerid: 'p' }, '微信支付参数缺失，请重新发起支付'],
  [{ sign: ' ', package: 'other' }, '微信支付参数缺失，请重新发起支付'],
  [{ package: 'other' }, '微信支付参数格式异常，请重试'],
])('does not open WeChat with %j', async (flaw, text) => {
  service.mockResolvedValue({ ...PARAMS, ...flaw });
  expect(await press()).toBe(text);
  expect(pay).not.toHaveBeenCalled();
});

it('leaves nothing in doubt where the line is lost before WeChat opens', async () => {
  service.mockRejectedValue(new ApiError('网络请求失败'));
  await expect(requestMallWechatPayment('M0', page)).rejects.toBeInstanceOf(Refusal);
});

it('does not ask the next account to pay', async () => {
  service.mockImplementation(async () => {
    allowAccountSessionAccess();
    return PARAMS;
  });
  expect(await press()).toBe('登录状态已变化，请重新进入');
  expect(pay).not.toHaveBeenCalled();
});

it('hands WeChat six trimmed texts', async () => {
  service.mockResolvedValue({ ...PARAMS, timeStamp: 17, package: ' Sign=WXPay ', appId: 'a' });
  await press();
  expect(pay).toHaveBeenCalledWith(PARAMS);
});

it.each([
  [async () => ({ errCode: '-2' }), 'cancelled'],
  [async () => ({ errCode: -1, errStr: 'User Cancel' }), 'cancelled'],
  [async () => ({ errCode: -1, errStr: '签名错误' }), '签名错误'],
  [async () => undefined, '微信支付未完成'],
  [() => Promise.reject({ code: 'E_PAY', response: { errCode: -2 } }), 'cancelled'],
  [() => Promise.reject(new Error('-2')), 'cancelled'],
  [() => Promise.reject(new Error('微信未响应')), '微信未响应'],
])('lets the user pay again after a payment that took no money (%#)', async (outcome, shown) => {
  pay.mockImplementationOnce(outcome);
  expect([await press(), await press()]).toEqual([shown, 'submitted']);
  expect(pay).toHaveBeenCalledTimes(2);
});

it('pays an order once, whether a second press comes during the payment or after it', async () => {
  const outcomes = [...(await Promise.all([press(), press()])), await press()];
  expect(outcomes).toEqual(['submitted', 'submitted', 'submitted']);
  expect([service.mock.calls.length, pay.mock.calls.length]).toEqual([1, 1]);
});

it('remembers and tells of an order that WeChat says is paid after its silence', async () => {
  pay.mockResolvedValueOnce('no answer');
  expect(await press()).toBe('unanswered');
  mockLateSuccess();
  expect(page.takeLateSuccess).toHaveBeenCalled();
  expect(await press()).toBe('submitted');
  expect(pay).toHaveBeenCalledTimes(1);
});

it('does not open WeChat over another page', async () => {
  page.isSeen.mockReturnValue(false);
  expect(await press()).toBe('cancelled');
  expect(pay).not.toHaveBeenCalled();
});

it("takes only texts for a payment in WeChat's browser", () => {
  const params = { appId: 'a', timeStamp: '17', nonceStr: 'n', package: 'prepay_id=1', signType: 'RSA', paySign: 's' };
  expect(normalizeMallH5PayParams(params)).toEqual(params);
  expect(() => normalizeMallH5PayParams({ ...params, timeStamp: 17 })).toThrow('参数缺失');
  expect(() => normalizeMallH5PayParams({ ...params, signType: 'MD5' })).toThrow('格式异常');
});
