import { readText } from '@/core/api/envelope';
import { asNumber, asRecord, asText, isWhole, listOf, orNull, recordOf } from '@/core/api/readers';
import { Refusal } from '@/core/errors';

export const COUPON_WALLET_SCENES = Object.freeze([
  { value: 'all', label: '全部' },
  { value: 'general', label: '通用券' },
  { value: 'tournament_registration', label: '赛事券' },
] as const);

export const COUPON_WALLET_STATUSES = Object.freeze([
  { value: 'available', label: '可使用' },
  { value: 'used', label: '已使用' },
  { value: 'unavailable', label: '不可使用' },
] as const);

export type CouponScene = (typeof COUPON_WALLET_SCENES)[number]['value'];
export type CouponStatus = (typeof COUPON_WALLET_STATUSES)[number]['value'];
export type CouponQuery = { scene?: CouponScene; status?: CouponStatus | 'all'; page?: number };

const USE_SCENES = ['general', 'tournament_registration', 'unknown'] as const;
const STATES = ['available', 'used', 'pending', 'expired', 'revoked', 'disabled', 'invalid'] as const;
const TEXTS = ['title', 'scene_text', 'state_text', 'source_text', 'usage_text', 'amount_unit'] as const;
const AMOUNTS = ['amount', 'meet_price'] as const;
/** In seconds. */
const TIMES = ['begin_time', 'end_time', 'received_at'] as const;

const LARGEST_PAGE = 50;

export type WalletCoupon = {
  id: number;
  use_scene: (typeof USE_SCENES)[number];
  state: (typeof STATES)[number];
  can_use: boolean;
} & Record<(typeof TEXTS)[number], string> &
  Record<(typeof AMOUNTS | typeof TIMES)[number], number | null>;

export type CouponWalletPage = {
  list: WalletCoupon[];
  total: number;
  page: number;
  page_size: number;
  has_more: boolean;
};

export const isAmount = (value: unknown): value is number => Number.isFinite(value) && (value as number) >= 0;

function isCoupon(row: unknown): row is WalletCoupon {
  const coupon = asRecord(row) ?? {};
  return (
    isWhole(coupon.id, 1) &&
    USE_SCENES.some((scene) => scene === coupon.use_scene) &&
    STATES.some((state) => state === coupon.state) &&
    coupon.can_use === (coupon.state === 'available') &&
    TEXTS.every((name) => readText(coupon[name])) &&
    AMOUNTS.every((name) => coupon[name] === null || isAmount(coupon[name])) &&
    TIMES.every((name) => coupon[name] === null || isWhole(coupon[name], 0))
  );
}

const canBeSpent = ({ amount, meet_price, use_scene, begin_time, end_time }: WalletCoupon) =>
  !!amount &&
  meet_price !== null &&
  use_scene !== 'unknown' &&
  (begin_time === null || end_time === null || end_time > begin_time);

const statusOf = ({ state }: WalletCoupon) => (state === 'available' || state === 'used' ? state : 'unavailable');

/** Coupons are money: a page with anything doubtful in it is refused as a whole. */
export function validateCouponWallet(data: unknown, query: CouponQuery = {}): CouponWalletPage {
  const { scene = 'all', status = 'available' } = query;
  const { list, total, page, page_size, has_more } = asRecord(data) ?? {};
  const isPage =
    Array.isArray(list) &&
    isWhole(total, list.length) &&
    page === (query.page ?? 1) &&
    isWhole(page_size, Math.max(list.length, 1)) &&
    page_size <= LARGEST_PAGE &&
    typeof has_more === 'boolean';
  if (!isPage) throw new Refusal('优惠券列表资料不完整，请重试');

  const isSound = (coupon: WalletCoupon) =>
    (!coupon.can_use || canBeSpent(coupon)) &&
    ['all', coupon.use_scene].includes(scene) &&
    ['all', statusOf(coupon)].includes(status);
  if (!list.every(isCoupon) || !list.every(isSound)) throw new Refusal('优惠券信息异常，请重新加载');
  if (new Set(list.map(({ id }) => id)).size < list.length) throw new Refusal('优惠券列表重复，请重新加载');
  return data as CouponWalletPage;
}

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

export const readFan = recordOf({ id: asText, nickname: asText, add_time: asText });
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

export const readCoinLogPage = recordOf({
  data: listOf(readCoinLogEntry),
  current_page: asNumber,
  last_page: asNumber,
});
export type CoinLogPage = ReturnType<typeof readCoinLogPage>;
