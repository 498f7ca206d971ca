import { DAY, dayText } from '../frame/times.ts';
import type { Ground } from '../ground.ts';
import type { Person } from '../people/person.ts';
import type { Coupons } from '../registration/coupons.ts';
import { checkinRule, earlierCheckins, milestones } from './sample/activity.ts';
import { type CouponReward, grantCoupon } from './won-coupons.ts';

/** Somebody's latest check-in. */
type Checkin = {
  date: string;
  /** Days without a break, and days altogether. */
  streak: number;
  total: number;
  /** They end with the day. */
  drawsLeft: number;
  coupons: CouponReward[];
};

const RULE_VERSION = 1;
const milestoneRecords = milestones.map(({ offer, ...milestone }) => ({ ...milestone, ...offer }));

const rewardOf = (streak: number) => checkinRule.rewards[(streak - 1) % checkinRule.rewards.length]!;

const begin = (date: string, streak: number, total: number): Checkin => ({
  date,
  streak,
  total,
  drawsLeft: rewardOf(streak).lottery_quota,
  coupons: [],
});

const milestonesDue = ({ streak, coupons }: Checkin) =>
  coupons.length > 0 ? [] : milestones.filter(({ required_streak_days }) => streak % required_streak_days === 0);

function checkinRecord({ date, streak, total, coupons }: Checkin) {
  const { day_no, exp_reward, score_reward, lottery_quota } = rewardOf(streak);
  return {
    business_date: date,
    exp_reward: checkinRule.daily_exp + exp_reward,
    score_reward: checkinRule.daily_score + score_reward,
    lottery_quota,
    cumulative_days: total,
    streak_day: day_no,
    coupon_rewards: coupons,
  };
}

export type Checkins = ReturnType<typeof createCheckins>;

export function createCheckins(world: Ground & { coupons: Coupons }) {
  const { clock, people, levels } = world;
  const dateOf = (daysAgo: number) => dayText(clock.now() - daysAgo * DAY);
  const latest = new Map<Person, Checkin>();
  for (const { nickname, daysAgo, streak, total } of earlierCheckins) {
    latest.set(people.named(nickname), begin(dateOf(daysAgo), streak, total));
  }

  const ofDay = (person: Person, daysAgo: number) => {
    const last = latest.get(person);
    return last?.date === dateOf(daysAgo) ? last : undefined;
  };
  const today = (person: Person) => ofDay(person, 0);

  function bookToday(person: Person) {
    const checkin = begin(dateOf(0), (ofDay(person, 1)?.streak ?? 0) + 1, (latest.get(person)?.total ?? 0) + 1);
    latest.set(person, checkin);
    levels.grow(person, '每日签到', checkinRecord(checkin).exp_reward);
    return checkin;
  }

  return {
    today,

    /** A second one on the same day gives nothing but a coupon that is still due. */
    checkIn(person: Person) {
      const earlier = today(person);
      const checkin = earlier ?? bookToday(person);
      checkin.coupons.push(...milestonesDue(checkin).map(({ offer }) => grantCoupon(world, person, offer, '连续签到')));
      return { ...checkinRecord(checkin), idempotent: earlier !== undefined };
    },

    statusOf(person: Person) {
      const last = latest.get(person);
      const ofToday = today(person);
      return {
        checked_in: ofToday !== undefined,
        today: ofToday ? checkinRecord(ofToday) : null,
        last_business_date: last?.date ?? null,
        streak_day: last ? rewardOf(last.streak).day_no : 0,
        streak_total_days: (ofToday ?? ofDay(person, 1))?.streak ?? 0,
        cumulative_days: last?.total ?? 0,
        rule: checkinRule,
        rule_version: RULE_VERSION,
        applicable_rule: checkinRule,
        applicable_rule_version: RULE_VERSION,
        coupon_rule_version: RULE_VERSION,
        coupon_milestones: milestoneRecords,
        published_coupon_milestones: milestoneRecords,
        coupon_reward_pending: ofToday !== undefined && milestonesDue(ofToday).length > 0,
      };
    },
  };
}
