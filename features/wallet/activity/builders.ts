/*
 * Derives what the activity pages display from validated status records: the seven-day calendar,
 * coupon milestones, button labels, closure reasons, reward lines and the wheel's resting angle.
 * The functions keep no state and request nothing. The calendar first settles how far the round
 * has come, then marks each day and fills in its rewards from today's result or the rule.
 */
import type { NumberOrText } from '@/core/api/envelope';
import { DAY_MS } from '@/core/time';

import { CHECKIN_CYCLE_DAYS } from './constants';
import {
  type CouponMilestone,
  type PlatformActivityInfo,
  type PlatformCheckinStatus,
  platformCheckinRule,
} from './records';

export type CheckinDay = {
  day: number;
  state: 'done' | 'today' | 'upcoming';
  /** Also once it is done. */
  isToday: boolean;
  exp: number;
  score: number;
  quota: number;
};

/**
 * Parsed as UTC, where every day is equally long, so neighbouring dates differ by exactly
 * `DAY_MS`. A `null` date parses to NaN, which equals nothing and so counts as a broken streak.
 */
const midnightOf = (date: string) => Date.parse(`${date}T00:00:00Z`);

/** A broken streak and a finished round both begin again at 0. */
function roundProgress({ today, streak_day, business_date, last_business_date }: PlatformCheckinStatus): number {
  // Taken without the remainder below, so a seventh day just done shows 7 and not 0.
  if (today) return today.streak_day;
  const isUnbroken = midnightOf(business_date) - midnightOf(last_business_date) === DAY_MS;
  // A finished round wraps here: 7 % 7 is 0, and today becomes day 1.
  return isUnbroken ? streak_day % CHECKIN_CYCLE_DAYS : 0;
}

function rewardsOf(status: PlatformCheckinStatus, day: number) {
  const { today } = status;
  // What was really granted, whatever the rule says by now.
  if (today?.streak_day === day)
    return { exp: today.exp_reward, score: today.score_reward, quota: today.lottery_quota };
  const rule = platformCheckinRule(status);
  // The daily amounts apply to each day, and an entry for this day adds to them. Draws come from
  // such an entry alone, and without a rule everything is 0.
  const extra = rule?.rewards.find(({ day_no }) => day_no === day);
  return {
    exp: (rule?.daily_exp ?? 0) + (extra?.exp_reward ?? 0),
    score: (rule?.daily_score ?? 0) + (extra?.score_reward ?? 0),
    quota: extra?.lottery_quota ?? 0,
  };
}

export function buildCheckinDays(status: PlatformCheckinStatus) {
  const progress = roundProgress(status);
  // Before today's check-in `progress` is at most 6, so the next day stays within the calendar.
  const todayDay = status.checked_in ? progress : progress + 1;
  const days = Array.from({ length: CHECKIN_CYCLE_DAYS }, (_, index): CheckinDay => {
    const day = index + 1;
    const isToday = day === todayDay;
    return {
      day,
      state: day <= progress ? 'done' : isToday ? 'today' : 'upcoming',
      isToday,
      ...rewardsOf(status, day),
    };
  });
  return { progress, todayDay, days };
}

export type CouponMilestoneProgress = CouponMilestone & { progress: number; remaining: number; reachedToday: boolean };

export const buildCouponMilestones = (status: PlatformCheckinStatus): CouponMilestoneProgress[] =>
  status.coupon_milestones.map((milestone) => {
    const needed = milestone.required_streak_days;
    const sinceLast = status.streak_total_days % needed;
    // A remainder of 0 is ambiguous: it means "just reached" after today's check-in, but "starting
    // over" before it. The test for more than 0 keeps an empty streak from counting as reached.
    const reachedToday = status.checked_in && status.streak_total_days > 0 && sinceLast === 0;
    // With 3 days needed, a streak of 6 shows 3 of 3 once checked in and 0 of 3 before; a streak
    // of 7 shows 1 of 3.
    const progress = reachedToday ? needed : sinceLast;
    return { ...milestone, progress, remaining: needed - progress, reachedToday };
  });

/** A streak keeps the milestones it began under; newer ones wait for the next. */
export const buildCouponMilestoneSections = (status: PlatformCheckinStatus) => ({
  current: buildCouponMilestones(status),
  upcoming: status.coupon_rule_version === status.rule_version ? [] : status.published_coupon_milestones,
});

/** A coupon that is still due is fetched by checking in again. */
export function platformCheckinAction(status: PlatformCheckinStatus, overrideLabel = '', busy = false) {
  const isCouponDue = status.checked_in && status.coupon_reward_pending;
  // Settled before the labels, so an override blocks the button even while a coupon is due or a
  // request is running.
  const disabled = overrideLabel !== '' || (status.checked_in && !isCouponDue);
  if (busy) return { disabled, label: isCouponDue ? '奖励发放中' : '签到提交中' };
  if (overrideLabel) return { disabled, label: overrideLabel };
  if (isCouponDue) return { disabled, label: '领取达标抵用券' };
  return { disabled, label: status.checked_in ? '今日已签到' : '立即签到' };
}

/** Why the activity is closed; "" while it is open. */
export function platformActivityReason(activity: PlatformActivityInfo | null | undefined, now = Date.now()): string {
  if (activity?.enabled !== 1) return '活动暂未开放';
  // `now` is in milliseconds and the activity's times are in seconds, hence the division.
  if (activity.start_at > now / 1000) return '活动未开始';
  // An `end_at` of 0 means that the activity has no end.
  return activity.end_at > 0 && activity.end_at < now / 1000 ? '活动已结束' : '';
}

export function platformRewardLines(exp: number, score: number, quota: number): string[] {
  const lines = [
    ...(exp > 0 ? [`经验 +${exp}`] : []),
    ...(score > 0 ? [`积分 +${score}`] : []),
    ...(quota > 0 ? [`抽奖机会 ${quota} 次`] : []),
  ];
  // The list is never empty, so a dialog has something to say even when all three amounts are 0.
  return lines.length > 0 ? lines : ['完成当日签到'];
}

const FULL_TURNS = 5;

/** The angle, some full turns further on, at which the middle of the prize's sector stands under the pointer. */
export function platformWheelStop(prizes: { id: NumberOrText }[], prizeId: NumberOrText, currentRotation = 0) {
  // Ids may be numbers or text, so they are compared as strings. A prize missing from the list
  // gives `null`, not an angle.
  const index = prizes.findIndex(({ id }) => String(id) === String(prizeId));
  if (index < 0) return null;
  // Turning the wheel clockwise by the rest of the circle brings a sector's middle to the top. For
  // index 2 of 6 the middle lies at 150, so the wheel rests at 210.
  const atRest = 360 - ((index + 0.5) * 360) / prizes.length;
  // The last term is the forward way to the resting angle, and adding 360 keeps it from going
  // negative. From 2010, which stands at 210, to a rest of 30 it is 180, giving 2010 + 1800 + 180
  // = 3990. The wheel thus turns forward by five turns and less than a sixth.
  return currentRotation + FULL_TURNS * 360 + ((atRest - (currentRotation % 360) + 360) % 360);
}
