/*
 * Turns the replies about check-ins and draws, and the stored draw, into typed values, or throws
 * with a text that names the part in doubt. Small readers check single fields, `recordOf` joins
 * them into record readers, and the validators run those in order before comparing fields with
 * each other. The exported types are derived from the readers, so a changed reader also changes
 * what the pages receive. The stored draw takes a path of its own, where only a missing text means
 * that there is none.
 */
import { type NumberOrText, parseJson } from '@/core/api/envelope';
import { type Fields, asNumber, asRecord, asText, recordOf } from '@/core/api/readers';
import { beijingDateText } from '@/core/time';

import { strictReaders } from './checks';
import { CHECKIN_CYCLE_DAYS } from './constants';
import { type RegistrationCouponReward, couponTerms, validatePlatformCouponRewards } from './coupons';
import type { PlatformLotteryPrize } from './prizes';

/** The service's day changes at midnight in Beijing. */
export const platformBusinessDate = (ms = Date.now()) => beijingDateText(new Date(ms));

/**
 * Each set of strict readers is bound to one text, so the set that reads a field also decides what
 * the user is told when it is bad.
 */
const reward = strictReaders('签到奖励配置不完整，请重新加载');

const readDayReward = recordOf({
  day_no: reward.between(1, CHECKIN_CYCLE_DAYS),
  exp_reward: reward.count,
  score_reward: reward.count,
  lottery_quota: reward.count,
});

/**
 * Days are compared after they are read, so 3 and '3' are duplicates. The list need not name every
 * day of the cycle.
 */
const validatePlatformRule = recordOf({
  rewards: reward.uniqueBy('day_no', readDayReward),
  daily_exp: reward.count,
  daily_score: reward.count,
  rule_text: asText,
});
export type CheckinRewardRule = ReturnType<typeof validatePlatformRule>;

const round = strictReaders('本轮奖励暂不可用，请重新加载');

/** A round keeps the rule it began under; an older service does not tell which that is. Version 0 means none. */
function readApplicableRule({ applicable_rule: rule, applicable_rule_version: version }: Fields): {
  applicable_rule?: CheckinRewardRule | null;
} {
  // Leaves the key out altogether. `platformCheckinRule` takes undefined as "not told" and falls
  // back to `rule`, but takes null as "no rule".
  if (rule === undefined && version === undefined) return {};
  // Version 0 must come with an explicit null; a missing rule is as doubtful as a present one.
  if (round.count(version) === 0) return { applicable_rule: rule === null ? null : round.refuse() };
  // Any other version has to bring its rule.
  return { applicable_rule: rule ? validatePlatformRule(rule) : round.refuse() };
}

const streak = strictReaders('连续签到抵用券配置不完整，请重新加载');

const readMilestone = recordOf({
  id: streak.positive,
  required_streak_days: streak.positive,
  coupon_title: streak.name,
  ...couponTerms(streak),
});
export type CouponMilestone = ReturnType<typeof readMilestone>;

const readMilestones = recordOf({
  rule_version: streak.count,
  coupon_rule_version: streak.count,
  coupon_milestones: streak.uniqueBy('id', readMilestone),
  published_coupon_milestones: streak.uniqueBy('id', readMilestone),
  coupon_reward_pending: streak.flag,
  streak_total_days: streak.count,
});
type Milestones = ReturnType<typeof readMilestones>;

/**
 * Has the shape of a real reading, so pages need no special case. Its two lists are shared by
 * every status built from it and must not be changed in place.
 */
const NO_MILESTONES: Milestones = {
  rule_version: 0,
  coupon_rule_version: 0,
  coupon_milestones: [],
  published_coupon_milestones: [],
  coupon_reward_pending: false,
  streak_total_days: 0,
};

function validatePlatformCouponMilestones(checkin: Fields, isCheckedIn: boolean, cumulativeDays: number): Milestones {
  const read = readMilestones(checkin);
  // A coupon can be pending only once today's check-in is done.
  if (read.coupon_reward_pending && !isCheckedIn) streak.refuse();
  // The running streak is part of all days checked in: 2 of 19 passes, 20 of 19 is refused.
  return read.streak_total_days <= cumulativeDays ? read : streak.refuse();
}

const outcome = strictReaders('签到结果不完整，请刷新今日状态');

const readCheckin = recordOf({
  business_date: outcome.date,
  exp_reward: outcome.count,
  score_reward: outcome.count,
  lottery_quota: outcome.count,
  cumulative_days: outcome.count,
  streak_day: outcome.between(1, CHECKIN_CYCLE_DAYS),
  // Never refuses: anything but true, a missing field included, reads as false.
  idempotent: (value) => value === true,
});
export type PlatformCheckinResult = ReturnType<typeof readCheckin> & { coupon_rewards: RegistrationCouponReward[] };

export function validatePlatformCheckinResult(result: unknown, requireCoupons = false): PlatformCheckinResult {
  const read = readCheckin(result);
  // Streak day 3 needs at least 3 cumulative days, so 20 passes and 2 does not.
  if (read.cumulative_days < read.streak_day) outcome.refuse();
  const coupons = asRecord(result)?.coupon_rewards;
  // Without the requirement only undefined becomes an empty list. A null is still handed to the
  // coupon check.
  const hasCoupons = requireCoupons || coupons !== undefined;
  return { ...read, coupon_rewards: hasCoupons ? validatePlatformCouponRewards(coupons) : [] };
}

const state = strictReaders('活动状态不完整，请重新加载');
const pool = strictReaders('奖池状态不完整，请重新加载');
const ofToday = strictReaders('今日签到记录不完整，请重新加载');

/** The times are Unix seconds, 0 where there is none. */
const readActivity = recordOf({ enabled: Number, start_at: asNumber, end_at: asNumber });
export type PlatformActivityInfo = ReturnType<typeof readActivity>;

const head = {
  // Gives a missing activity the text of the whole status before its fields are read.
  activity: (value: unknown) => readActivity(value || state.refuse()),
  business_date: state.date,
};
const readCheckinHead = recordOf({ ...head, checked_in: state.flag, last_business_date: asText });
const readLotteryHead = recordOf({ ...head, prizes: state.list, quota: state.count });
/**
 * Day 0 is allowed here because a user may have no streak yet; the result of a check-in starts at
 * 1.
 */
const readStreak = recordOf({ streak_day: state.between(0, CHECKIN_CYCLE_DAYS), cumulative_days: state.count });

/** Both statuses with every count as a number. The order of the checks decides which text a bad reply gets. */
export function validatePlatformStatuses(checkinReply: unknown, lotteryReply: unknown, requireCoupons = false) {
  const fields = asRecord(checkinReply) ?? state.refuse();
  const day = readCheckinHead(fields);
  const lottery = readLotteryHead(lotteryReply);
  // The replies come from separate requests, and midnight may fall between them. Mixing two days
  // would show one day's check-in beside another day's quota.
  if (lottery.business_date !== day.business_date) state.refuse();

  const rule = fields.rule === null || fields.rule === undefined ? null : validatePlatformRule(fields.rule);
  const applicable = readApplicableRule(fields);
  // The default covers only a field that is not there, which means open; null is refused on the
  // next line.
  const { pool_available: isPoolOpen = true } = asRecord(lotteryReply) ?? {};
  const pool_available = pool.flag(isPoolOpen);
  const days = readStreak(fields);
  // Presence counts, not value: a reply that names either field, even as undefined, must pass the
  // full milestone check.
  const hasMilestones = requireCoupons || 'coupon_milestones' in fields || 'streak_total_days' in fields;
  const milestones = hasMilestones
    ? validatePlatformCouponMilestones(fields, day.checked_in, days.cumulative_days)
    : NO_MILESTONES;
  // Before the check-in, whatever the reply holds under `today` is ignored.
  const today = day.checked_in ? validatePlatformCheckinResult(fields.today, requireCoupons) : null;
  if (today && today.business_date !== day.business_date) ofToday.refuse();

  return {
    checkin: { ...day, rule, ...applicable, ...days, ...milestones, today },
    lottery: { ...lottery, pool_available },
  };
}

type Statuses = ReturnType<typeof validatePlatformStatuses>;
export type PlatformCheckinStatus = Statuses['checkin'];
export type PlatformLotteryStatus = Statuses['lottery'];
/** `prizes` are those of the lottery that the wheel shows. */
export type PlatformActivityData = Statuses & { prizes: PlatformLotteryPrize[] };

/** The reward rule in force, if there is one. */
export const platformCheckinRule = ({ rule, applicable_rule }: PlatformCheckinStatus) =>
  applicable_rule === undefined ? rule : applicable_rule;

/**
 * What is kept between attempts. The request id and the business date must both match the reply
 * before a result is accepted.
 */
export type PendingPlatformDraw = {
  version: 1;
  /** Missing in a record of an earlier release, which drew under version 2. */
  api_version?: 2 | 3;
  activity_id: 1;
  user_id: NumberOrText;
  business_date: string;
  request_id: string;
};

const stored = strictReaders('上次抽奖记录无法读取，请联系客服确认');

/**
 * Anything stored but unreadable throws instead of giving null, because null would let a new draw
 * start while the fate of the last one is open.
 */
export function parsePlatformPendingDraw(
  text: string | null | undefined,
  userId: NumberOrText,
): PendingPlatformDraw | null {
  if (text === null || text === undefined) return null;
  // Broken text ends up as an empty record, which then fails the version check.
  const { version, api_version, activity_id, user_id, business_date, request_id } = asRecord(parseJson(text)) ?? {};
  if (version !== 1 || activity_id !== 1 || asText(user_id) !== String(userId)) return stored.refuse();
  if (api_version !== undefined && api_version !== 2 && api_version !== 3) return stored.refuse();
  // Takes 8 to 64 letters, digits, underscores or hyphens; a UUID with its 36 characters fits.
  if (typeof request_id !== 'string' || !/^[\w-]{8,64}$/.test(request_id)) return stored.refuse();
  // The id is returned in the caller's form, so a stored 7 comes back as '7' when the caller asked
  // with '7'.
  return { version, api_version, activity_id, user_id: userId, business_date: stored.date(business_date), request_id };
}
