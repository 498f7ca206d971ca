import { accountPost } from '@/core/api/account-call';
import { saveImageUri } from '@/ui/media/save-image';

import { getInviteRechargeRewardLogs, getInviteRewardFans } from '../api';
import { giftLines } from './coin-log-screen';
import { saveInviteQr } from './invite-sharing';

jest.mock('@/core/api/account-call');
jest.mock('@/ui/media/save-image');

const answer = (data: unknown) => jest.mocked(accountPost).mockResolvedValue(data);

it('takes a reply without its rows for a failure, not for an empty list', async () => {
  answer({ data: null });
  await expect(getInviteRewardFans()).rejects.toThrow('邀请好友列表加载失败');
  await expect(getInviteRechargeRewardLogs()).rejects.toThrow('充值奖励明细加载失败');
});

it.each([
  [62.5, '（37.50%）', '（62.5%）'],
  ['70', '（30.00%）', '（70%）'],
  [null, '（100.00%）', '（%）'],
  [undefined, '', '（%）'],
])('splits a gift at the rate %j', async (share_rate, platform, receiver) => {
  answer({ data: [{ income_detail: { platform_income: 3, receiver_income: 7, share_rate } }] });
  const { data } = await getInviteRechargeRewardLogs();
  expect(giftLines(data[0]!.income_detail!).slice(2)).toEqual([
    `平台分成 3 Talvo币${platform}`,
    `实际到账 7 Talvo币${receiver}`,
  ]);
});

it('words a refused permission and a failed album in its own way', async () => {
  const save = () => saveInviteQr('https://talvo.test/code.png', async () => false);
  jest
    .mocked(saveImageUri)
    .mockResolvedValueOnce({ result: 'permission-denied', message: '' })
    .mockRejectedValueOnce(new Error('disk full'));
  expect(await save()).toBe('未获得相册写入权限，请在系统设置中允许后重试');
  expect(await save()).toBe('二维码保存失败，请检查网络和相册权限后重试');
});
