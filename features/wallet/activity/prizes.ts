import { parseJson } from '@/core/api/envelope';
import { type Fields, asNumber, asRecord, asText, recordOf } from '@/core/api/readers';
import { Refusal } from '@/core/errors';

import { strictReaders } from './checks';
import { PLATFORM_PRIZE_TYPES, type PlatformPrizeType } from './constants';
import {
  couponTerms,
  platformCouponRewardLines,
  platformCouponThreshold,
  validatePlatformCouponRewards,
} from './coupons';

/** What a prize on the wheel and a drawn one have in common. Only the drawn one has a status and coupons. */
type Prize = { prize_type: unknown; payload?: unknown; status?: unknown; coupon_rewards?: unknown };

function readPrizeType(value: unknown): PlatformPrizeType {
  const type = (Object.keys(PLATFORM_PRIZE_TYPES) as PlatformPrizeType[]).find((known) => known === value);
  if (!type) throw new Refusal('奖品类型暂不支持，请刷新');
  return type;
}

export function platformPrizePayload({ payload }: Prize): Fields {
  const text = payload || '{}';
  const fields = typeof text === 'string' && asRecord(parseJson(text));
  if (!fields) throw new Refusal('奖品信息不完整，请刷新');
  return fields;
}

const promised = strictReaders('抵用券奖品信息不完整，请刷新');
const readCouponPayload = recordOf({ coupon_title: promised.name, ...couponTerms(promised) });

function describeCoupon(prize: Prize): string {
  const { discount_diamonds, meet_price, valid_days } = readCouponPayload(platformPrizePayload(prize));
  if (prize.status !== 'delivered') {
    return `赛事报名抵 ${discount_diamonds} 钻石，${platformCouponThreshold(meet_price)}，到账后 ${valid_days} 天有效`;
  }
  const coupons = validatePlatformCouponRewards(prize.coupon_rewards);
  const [coupon] = coupons;
  if (coupons.length !== 1 || coupon?.discount_diamonds !== discount_diamonds || coupon.meet_price !== meet_price) {
    throw new Refusal('抵用券到账信息与奖品不一致，请刷新确认');
  }
  return platformCouponRewardLines(coupons).join('');
}

const readAmount = strictReaders('奖品数量不完整，请刷新').positive;

/** Also the check of a prize: what cannot be described is refused. The prizes and results read here have passed it. */
export function platformPrizeDescription(prize: Prize): string {
  const type = readPrizeType(prize.prize_type);
  if (type === 'thanks') return '本次未中奖';
  if (type === 'registration_coupon') return describeCoupon(prize);
  const { amount, quantity } = platformPrizePayload(prize);
  if (type === 'gift') return `礼物 ×${readAmount(quantity)}，已发放至背包`;
  if (type === 'extra_quota') return `获得 ${readAmount(amount)} 次抽奖机会`;
  return `获得 ${readAmount(amount)} ${PLATFORM_PRIZE_TYPES[type]}`;
}

const asItCame = (value: unknown) => value;
const prizeFields = { title: asText, prize_type: readPrizeType, payload: asItCame };

const readPrize = recordOf({ ...prizeFields, id: asText, description: asText });
export type PlatformLotteryPrize = ReturnType<typeof readPrize>;

const supply = strictReaders('奖品状态不完整，请刷新');
const UNLIMITED = -1;

function isOnOffer(value: unknown): boolean {
  const { available = true, weight, stock, daily_stock, daily_remaining_stock } = asRecord(value) ?? supply.refuse();
  const isAvailable = supply.flag(available);
  if (daily_remaining_stock !== undefined && asNumber(daily_remaining_stock) !== UNLIMITED) {
    supply.count(daily_remaining_stock);
  }
  // `Number` on purpose: a stock of null is none, one that is not named has no limit.
  const isInStock = [stock, daily_stock, daily_remaining_stock].every((left) => Number(left) !== 0);
  return isAvailable && Number(weight) > 0 && isInStock;
}

/** The prizes of the wheel, in its order. Of a hidden prize only the supply is looked at. */
export const visiblePlatformPrizes = (prizes: unknown[]): PlatformLotteryPrize[] =>
  prizes.filter(isOnOffer).map((value) => {
    const prize = readPrize(value);
    platformPrizeDescription(prize);
    return prize;
  });

const readResult = recordOf({
  ...prizeFields,
  id: asNumber,
  prize_id: asText,
  request_id: asText,
  business_date: asText,
  status: asText,
  coupon_rewards: asItCame,
});
export type PlatformDrawResult = ReturnType<typeof readResult>;

/** The reply as the delivered result of this very attempt; anything less leaves the attempt open. */
export function validatePlatformDrawResult(
  reply: Fields,
  attempt: { request_id: string; business_date: string },
): PlatformDrawResult {
  const isOfAttempt = reply.request_id === attempt.request_id && reply.business_date === attempt.business_date;
  const isBooked = reply.status === 'delivered' && asNumber(reply.id) > 0 && asNumber(reply.prize_id) > 0;
  if (!isOfAttempt || !isBooked) throw new Refusal('结果确认中，请稍后确认同一次抽奖');
  const result = readResult(reply);
  platformPrizeDescription(result);
  return result;
}
