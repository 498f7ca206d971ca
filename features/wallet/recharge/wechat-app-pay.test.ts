import { ApiError } from '@/core/api/api-error';
import { createWechatPayOrder } from '@/core/commerce/payments';
import { Refusal, errorText } from '@/core/errors';
import { WechatNative } from '@/core/platform/wechat-native';

import { payInWechat, prepareWechatPay } from './wechat-app-pay';

jest.mock('@/core/commerce/payments');
jest.mock('@/core/platform/wechat-native', () => ({ WechatNative: { pay: jest.fn() } }));

const ORDER = { partnerId: 'p', prepayId: 'wx1', nonceStr: 'n', timeStamp: '17', package: 'Sign=WXPay', sign: 's' };
const pay = jest.mocked(WechatNative!.pay!);
const createOrder = jest.mocked(createWechatPayOrder);

const outcome = () =>
  prepareWechatPay('2')
    .then((params) => payInWechat(params, () => {}))
    .then(
      ({ status }) => status,
      (error: unknown) => errorText(error, 'hidden'),
    );

beforeEach(() => {
  jest.spyOn(console, 'info').mockImplementation(() => {});
  pay.mockReset();
  createOrder.mockResolvedValue(ORDER);
});

it('takes each parameter from the first of its names that is not blank', async () => {
  const other = { partnerid: 19, prepayid: 'wx1', noncestr: 'n', timestamp: 17, packageValue: 'Sign=WXPay', sign: 's' };
  createOrder.mockResolvedValueOnce({ ...other, prepayId: ' ', nonceStr: null });
  await outcome();
  createOrder.mockResolvedValueOnce({ ...ORDER, sign: ' ' });
  expect(await outcome()).toBe('支付订单创建失败，请重试');
  expect(pay.mock.calls).toEqual([[{ ...ORDER, partnerId: 19 }]]);
});

it.each([
  [{ errCode: 0 }, 'success'],
  [{ errCode: '' }, 'success'],
  [{ errCode: null }, 'success'],
  [undefined, 'success'],
  [{ errCode: '-2' }, 'cancelled'],
  [{ errCode: -1, errStr: 'User Cancel' }, 'cancelled'],
  [{ errCode: -1 }, '微信支付拉起失败，请稍后重试'],
  [{ errCode: 'odd', errStr: ' 余额不足 ' }, '余额不足'],
  [{ errCode: -1, errStr: 'WeChat Not Installed' }, '微信支付拉起失败，请检查微信是否安装'],
  [{ errCode: -1, errStr: 'sendReq failed' }, '微信支付拉起失败，请检查微信开放平台包名、签名和支付参数'],
])('reads the result %j', async (result, expected) => {
  pay.mockResolvedValueOnce(result);
  expect(await outcome()).toBe(expected);
});

it.each([{ code: '-2' }, new Error('-2'), new Error('用户取消')])(
  'takes the rejection %p for a cancel',
  async (error) => {
    pay.mockRejectedValueOnce(error);
    expect(await outcome()).toBe('cancelled');
  },
);

it.each(['该档位已取消', '签名服务繁忙'])('shows the refusal "%s" of the service as it is', async (text) => {
  createOrder.mockRejectedValueOnce(new ApiError(text));
  expect(await outcome()).toBe(text);
});

it.each([
  [{ errCode: -1 }, true],
  [new Error('WeChat Not Installed'), true],
  [new Error('微信未响应'), false],
  [Object.assign(new Error(''), { code: 'E_PAY' }), false],
])('knows after %p whether it surely was not paid: %p', async (failure, isCertain) => {
  pay.mockRejectedValueOnce(failure);
  const error = await payInWechat({ ...ORDER, timeStamp: '17' }, () => {}).catch((thrown: unknown) => thrown);
  expect(error instanceof Refusal).toBe(isCertain);
});
