import { Refusal } from '../frame/calls.ts';
import { type GiftBox, add } from '../gifts/gifts.ts';
import type { Ground } from '../ground.ts';
import type { Person } from '../people/person.ts';
import type { Coupons } from '../registration/coupons.ts';
import type { Checkins } from './checkins.ts';
import { prizes } from './sample/activity.ts';
import { type CouponReward, grantCoupon } from './won-coupons.ts';

const UNLIMITED = -1;

export const prizeRecords = prizes.map(({ payload, description = '', ...prize }, index) => ({
  ...prize,
  id: index + 1,
  description,
  payload: JSON.stringify(payload),
  weight: 1,
  stock: UNLIMITED,
  daily_stock: UNLIMITED,
  daily_remaining_stock: UNLIMITED,
  available: true,
}));

type Draw = { winner: Person; requestId: string; date: string; turn: number; coupons: CouponReward[] };

/** Nothing is left to chance here: everybody gets the prizes in turn, so that each kind can be seen. */
export function createWheel(
  world: Ground & { coupons: Coupons; giftBox: (person: Person) => GiftBox },
  checkins: Checkins,
) {
  const draws: Draw[] = [];
  const drawsOf = (person: Person) => draws.filter(({ winner }) => winner === person);

  function resultOf(person: Person, requestId: string) {
    const draw = drawsOf(person).find((booked) => booked.requestId === requestId);
    if (!draw) return null;
    const { id: prize_id, title, prize_type, payload } = prizeRecords[draw.turn]!;
    return {
      id: draws.indexOf(draw) + 1,
      request_id: requestId,
      business_date: draw.date,
      status: 'delivered',
      prize_id,
      title,
      prize_type,
      payload,
      coupon_rewards: draw.coupons,
    };
  }

  function book(winner: Person, requestId: string) {
    const checkin = checkins.today(winner);
    if (!checkin?.drawsLeft) throw new Refusal('今日抽奖次数不足');
    checkin.drawsLeft -= 1;

    const turn = drawsOf(winner).length % prizes.length;
    const { prize_type: type, payload } = prizes[turn]!;
    if (type === 'exp') world.levels.grow(winner, '签到抽奖', payload.amount);
    if (type === 'gift') add(world.giftBox(winner).bag, payload.gift_id, payload.quantity);
    if (type === 'extra_quota') checkin.drawsLeft += payload.amount;
    const coupons = type === 'registration_coupon' ? [grantCoupon(world, winner, payload, '签到抽奖')] : [];
    draws.push({ winner, requestId, date: checkin.date, turn, coupons });
  }

  return {
    drawsOf,
    resultOf,

    draw(person: Person, requestId: string) {
      if (!resultOf(person, requestId)) book(person, requestId);
      return resultOf(person, requestId);
    },
  };
}
