import { createAccountSessionGuard } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { createDeeds } from '@/core/deeds';
import { Refusal } from '@/core/errors';
import type { WechatAppPayParams } from '@/core/platform/wechat-native';

import { createRecharge } from './payment';
import { type PayResult, UNANSWERED } from './wechat-app-pay';

const PLAN = { id: '1', price: 6, diamonds: 60, bonus: 0, appleProductId: 'a' };

function open() {
  const account = createAccountSessionGuard();
  account.allowAccountSessionAccess();
  const payments = createDeeds<'pay', PayResult>(() => {}, { account });
  const leave = payments.attend(() => null);
  let balance = 100;
  const means = {
    payments,
    account,
    readBalance: jest.fn(async () => String(balance)),
    readTiers: async () => [PLAN],
    prepare: jest.fn(async () => ({}) as WechatAppPayParams),
    payInWechat: jest.fn<Promise<PayResult>, [WechatAppPayParams, () => void]>(async () => ({ status: 'success' })),
    endBonus: jest.fn(),
    showBalance: () => {},
    tellLateSuccess: jest.fn(),
  };
  const recharge = createRecharge(means);
  const pay = async () => {
    const end = await recharge(PLAN);
    return end && [end.is, end.text];
  };
  return { ...means, leave, pay, credit: () => (balance += PLAN.diamonds) };
}

const silence = async () => {
  throw new ApiError(UNANSWERED);
};

it.each([
  ['was credited by then', true, ['done', '充值成功']],
  ['was not yet', false, ['unknown', `${UNANSWERED}，可能已经到账，请核对余额后再试`]],
])('takes the balance for an answer that never came: it %s', async (_, isCredited, told) => {
  const { pay, payInWechat, credit } = open();
  payInWechat.mockImplementationOnce(async () => {
    if (isCredited) credit();
    return silence();
  });
  expect(await pay()).toEqual(told);
});

it('pays no second time for what was credited late', async () => {
  const { pay, payInWechat, credit } = open();
  payInWechat.mockImplementationOnce(silence);
  await pay();
  credit();
  expect(await pay()).toEqual(['refused', '上次操作的结果已更新，请核对后再操作']);
  expect(payInWechat).toHaveBeenCalledTimes(1);
  expect(await pay()).toEqual(['done', '充值成功']);
});

it('lets somebody pay whose balance cannot be read', async () => {
  const { pay, readBalance } = open();
  readBalance.mockRejectedValue(new ApiError('服务繁忙'));
  expect(await pay()).toEqual(['done', '充值成功']);
});

it("lets the next press pay after a cancel or WeChat's no", async () => {
  const { pay, payInWechat } = open();
  payInWechat.mockResolvedValueOnce({ status: 'cancelled' }).mockRejectedValueOnce(new Refusal('余额不足'));
  expect([await pay(), await pay(), await pay()]).toEqual([
    ['done', ''],
    ['refused', '余额不足'],
    ['done', '充值成功'],
  ]);
});

it('tells a late success once in place of the doubt, and only to whoever paid', async () => {
  const { account, payments, pay, payInWechat, tellLateSuccess } = open();
  const late: (() => void)[] = [];
  payInWechat.mockImplementation(async (_, takeLateSuccess) => {
    late.push(takeLateSuccess);
    return late.length === 1 ? { status: 'success' } : silence();
  });
  await pay();
  await pay();
  late[0]!();
  expect([tellLateSuccess.mock.calls.length, payments.get().end?.is]).toEqual([0, 'unknown']);
  late[1]!();
  expect([tellLateSuccess.mock.calls.length, payments.get().end]).toEqual([1, null]);
  account.blockAccountSessionAccess();
  late[1]!();
  expect(tellLateSuccess).toHaveBeenCalledTimes(1);
});

it('opens WeChat neither for the next account nor over another page', async () => {
  const { account, pay, prepare, payInWechat, leave } = open();
  prepare.mockImplementationOnce(async () => {
    account.allowAccountSessionAccess();
    return {} as WechatAppPayParams;
  });
  expect(await pay()).toBeNull();
  leave();
  expect(await pay()).toEqual(['done', '']);
  expect(payInWechat).not.toHaveBeenCalled();
});
