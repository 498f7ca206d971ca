import { allowAccountSessionAccess } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { createWechatPayOrder } from '@/core/commerce/payments';
import { createDeeds } from '@/core/deeds';
import { WechatNative } from '@/core/platform/wechat-native';

import { type PayResult, requestWechatAppPayOrder } from './wechat-app-pay';

jest.mock('@/core/commerce/payments');
jest.mock('@/core/platform/wechat-native', () => ({ WechatNative: { pay: jest.fn() } }));

const ORDER = { partnerId: 'p', prepayId: 'wx1', nonceStr: 'n', timeStamp: '17', package: 'Sign=WXPay', sign: 's' };
const pay = jest.mocked(WechatNative!.pay!);
const createOrder = jest.mocked(createWechatPayOrder);

async function outcome({ isSeen = true } = {}) {
  const payments = createDeeds<'pay', PayResult>(() => {});
  const end = await payments.run(
    'pay',
    requestWechatAppPayOrder({ planId: '2', isSeen: () => isSeen, takeLateSuccess: () => {} }),
  );
  return end?.is === 'done' ? end.result?.status : end?.text;
}

beforeEach(() => {
  jest.spyOn(console, 'info').mockImplementation(() => {});
  allowAccountSessionAccess();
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

it('opens WeChat neither for the next account nor over another page', async () => {
  createOrder.mockImplementationOnce(async () => {
    allowAccountSessionAccess();
    return ORDER;
  });
  expect(await outcome()).toBeUndefined();
  expect(await outcome({ isSeen: false })).toBe('cancelled');
  expect(pay).not.toHaveBeenCalled();
});
