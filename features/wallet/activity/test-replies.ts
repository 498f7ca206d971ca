// Sound replies of the service, for tests to spoil one field at a time.
export const TODAY = '2026-03-08';
/**
 * Noon in Beijing is 04:00 UTC, so the date is the same in both zones.
 */
export const NOON = Date.parse(`${TODAY}T12:00:00+08:00`);

const OPEN = { enabled: 1, start_at: 0, end_at: 0 };
/**
 * Shared by milestones, coupons and coupon payloads, so a won coupon agrees with its prize until a
 * test changes one of them.
 */
const TERMS = { discount_diamonds: 10, meet_price: 0, valid_days: 15 };

/**
 * The change is spread last and only one level deep: a nested object is replaced whole, and a
 * field set to undefined stays present as a key.
 */
const reply =
  (fields: object) =>
  (change: object = {}) => ({ ...fields, ...change });

export const dayReward = reply({ day_no: 3, exp_reward: 5, score_reward: 0, lottery_quota: 2 });
export const rule = reply({ daily_exp: '10', daily_score: 0, rewards: [dayReward()] });
export const milestone = reply({ id: 1, required_streak_days: 3, coupon_title: '连签券', ...TERMS });
/**
 * The end lies 15 × 86,400 = 1,296,000 seconds after the beginning, which matches `valid_days`.
 */
export const coupon = reply({ id: 5, title: '报名券', ...TERMS, begin_time: 1_698_704_000, end_time: 1_700_000_000 });
export const couponPayload = (change: object = {}) => JSON.stringify({ coupon_title: '报名券', ...TERMS, ...change });

/**
 * One day further than the status below: 20 cumulative days after 19, and streak day 3 after 2.
 */
export const checkinResult = reply({
  business_date: TODAY,
  exp_reward: 99,
  score_reward: 0,
  lottery_quota: 1,
  cumulative_days: 20,
  streak_day: 3,
  coupon_rewards: [],
});

export const checkinStatus = reply({
  activity: OPEN,
  business_date: TODAY,
  last_business_date: '2026-03-07',
  checked_in: false,
  rule: rule(),
  streak_day: 2,
  streak_total_days: 2,
  cumulative_days: 19,
  rule_version: 1,
  coupon_rule_version: '1',
  coupon_milestones: [milestone()],
  published_coupon_milestones: [milestone()],
  coupon_reward_pending: false,
});

export const prize = reply({ id: 1, title: '经验', prize_type: 'exp', payload: '{"amount":5}', weight: 1 });

export const lotteryStatus = reply({
  activity: OPEN,
  business_date: TODAY,
  quota: '2',
  prizes: [prize(), prize({ id: 2 })],
});

/**
 * Has no `request_id`; a test must add the one it drew with, or validation refuses the result.
 */
export const drawResult = reply(prize({ id: 70, prize_id: 2, business_date: TODAY, status: 'delivered' }));
