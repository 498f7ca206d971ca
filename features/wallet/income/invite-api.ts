import { accountPost } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import { requirePage } from '@/core/api/lists';
import { asNumber, asText, listOf, orNull, recordOf } from '@/core/api/readers';

export const readInviteRewardOverview = recordOf({
  avatar: asText,
  nickname: asText,
  /** Whoever invited the user. */
  daren_nickname: asText,
  url: asText,
  /** The address of the link's QR code. */
  erweima: asText,
  yaoqing_open: (value) => value === true || value === 1 || value === '1',
  yaoqing_jiang_money: asText,
  /** The user's percentage of a friend's recharges. The number 0 is no rule; the text "0" is one. */
  xiaji_chong_fan: (value) => (value ? asText(value) : ''),
  reguser: asText,
  regsong: asText,
  regchong: asText,
});
export type InviteRewardOverview = ReturnType<typeof readInviteRewardOverview>;

const readFan = recordOf({ id: asText, nickname: asText, add_time: asText });
export type InviteFan = ReturnType<typeof readFan>;

const readGiftFields = recordOf({
  scene: asText,
  gift_title: asText,
  quantity: asText,
  diamond_total: asText,
  platform_income: asText,
  receiver_income: asText,
  /** The receiver's percentage. */
  share_rate: asText,
});

const readGiftIncome = orNull((gift) => {
  const rest = 100 - Number(gift.share_rate);
  return { ...readGiftFields(gift), platformRate: Number.isFinite(rest) ? rest.toFixed(2) : '' };
});
export type GiftIncomeDetail = NonNullable<ReturnType<typeof readGiftIncome>>;

const readCoinLogEntry = recordOf({
  id: asText,
  description: asText,
  money: asText,
  create_time: asText,
  nickname: asText,
  userAvatar: asText,
  income_detail: readGiftIncome,
});
export type CoinLogEntry = ReturnType<typeof readCoinLogEntry>;

const readCoinLogPage = recordOf({ data: listOf(readCoinLogEntry), current_page: asNumber, last_page: asNumber });
type CoinLogPage = ReturnType<typeof readCoinLogPage>;

export const INVITE_FAILED = '邀请奖励加载失败';
export const COIN_LOG_FAILED = '充值奖励明细加载失败';

type Call = { token?: string };

export const getInviteRewardOverview = async ({ token }: Call = {}) =>
  readInviteRewardOverview(await accountPost('/api/Share/myFx', {}, INVITE_FAILED, { token }));

export async function getInviteRewardFans({ page = 1, token }: Call & { page?: number } = {}) {
  const failed = '邀请好友列表加载失败';
  const fans = await accountPost('/api/Share/myFans', { page }, failed, { token });
  if (!Array.isArray(fans)) throw new ApiError(failed);
  return listOf(readFan)(fans);
}

export const getInviteRewardQrCode = ({ token }: Call = {}) =>
  accountPost('/api/Share/xcxImg', {}, '推广二维码生成失败', { token });

type LogCall = Call & { type?: number; page?: number };

/** `type` 0 lists everything, 4 the income from orders. */
export async function getInviteRechargeRewardLogs({ type = 0, page = 1, token }: LogCall = {}): Promise<CoinLogPage> {
  const reply = await accountPost('/api/user/gifmoney_log', { type, page }, COIN_LOG_FAILED, { token });
  return readCoinLogPage(requirePage(reply, COIN_LOG_FAILED));
}
