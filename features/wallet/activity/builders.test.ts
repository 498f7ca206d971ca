/*
 * Checks the pure calculations behind the check-in calendar, coupon milestones, buttons, closure
 * texts and wheel angles. Most cases start from one status fixture, change a few fields and
 * compare the builder's output with worked values.
 */
import {
  buildCheckinDays,
  buildCouponMilestoneSections,
  platformActivityReason,
  platformCheckinAction,
  platformRewardLines,
  platformWheelStop,
} from './builders';
import { validatePlatformStatuses } from './records';
import { checkinResult, checkinStatus, lotteryStatus } from './test-replies';

/**
 * Fixtures pass through the real validation first, so the builders get normalised fields: an
 * `enabled` of "1" arrives as the number 1.
 */
const status = (change: object) => validatePlatformStatuses(checkinStatus(change), lotteryStatus(), true).checkin;
/**
 * Both fields are needed: `today` supplies the progress, and `checked_in` decides whether the
 * current day is that one or the next.
 */
const CHECKED_IN = { checked_in: true, today: checkinResult() };
const COUPON_DUE = { ...CHECKED_IN, coupon_reward_pending: true };

// The numbers are `progress` and `todayDay`. A streak of 2 up to yesterday gives 2 and 3; after
// day 7 the remainder is 0, so today is day 1 again.
it.each([
  ['goes on after yesterday', {}, 2, 3],
  ['counts today once it is done', CHECKED_IN, 3, 3],
  ['begins anew after the seventh day', { streak_day: 7 }, 0, 1],
  ['begins anew after a gap', { last_business_date: '2026-03-06' }, 0, 1],
  ['begins with nobody ever there', { last_business_date: null, streak_day: 0 }, 0, 1],
])('a round %s', (_, change, progress, todayDay) => {
  expect(buildCheckinDays(status(change))).toMatchObject({ progress, todayDay });
});

it('previews a day by the rule, and shows today by what it really gave', () => {
  const { days } = buildCheckinDays(status({}));
  // The slice takes days 2 to 4, the ones around today.
  expect(days.slice(1, 4)).toMatchObject([
    { state: 'done', exp: 10, quota: 0 },
    { state: 'today', isToday: true, exp: 15, quota: 2 },
    { state: 'upcoming', isToday: false },
  ]);
  // The 99 comes from the check-in result, where the rule would have given 15.
  expect(buildCheckinDays(status(CHECKED_IN)).days[2]).toMatchObject({ state: 'done', isToday: true, exp: 99 });
  expect(buildCheckinDays(status({ rule: null })).days[2]).toMatchObject({ exp: 0, score: 0, quota: 0 });
});

// The second column is the whole streak. For three days, 6 leaves no remainder: full if checked in
// today, else 0 with 3 to go. 7 leaves 1, so 2 remain.
it.each([
  [CHECKED_IN, 6, { reachedToday: true, progress: 3, remaining: 0 }],
  [{}, 6, { reachedToday: false, progress: 0, remaining: 3 }],
  [CHECKED_IN, 7, { reachedToday: false, progress: 1, remaining: 2 }],
])('counts towards a milestone of three days (%#)', (change, streak_total_days, progress) => {
  const sections = buildCouponMilestoneSections(status({ ...change, streak_total_days }));
  expect(sections).toMatchObject({ current: [progress], upcoming: [] });
});

it('announces the milestones of a newer rule', () => {
  expect(buildCouponMilestoneSections(status({ rule_version: 2 })).upcoming).toHaveLength(1);
});

// An override beats even a due coupon and disables the button, while `busy` changes the label
// without disabling it.
it.each([
  [{}, '', false, '立即签到', false],
  [{}, '', true, '签到提交中', false],
  [CHECKED_IN, '', false, '今日已签到', true],
  [COUPON_DUE, '', false, '领取达标抵用券', false],
  [COUPON_DUE, '', true, '奖励发放中', false],
  [COUPON_DUE, '活动未开始', false, '活动未开始', true],
])('labels the check-in button (%#)', (change, override, busy, label, disabled) => {
  expect(platformCheckinAction(status(change), override, busy)).toEqual({ label, disabled });
});

// The clock stands at 100.5 seconds: a start at 100 has passed, one at 101 has not, and an end at
// 100 is over. The second row breaks two conditions and expects the switch to be named first.
it.each([
  [{ enabled: '1', start_at: 100 }, ''],
  [{ enabled: 0, start_at: 101 }, '活动暂未开放'],
  [{ enabled: 1, start_at: '101' }, '活动未开始'],
  [{ enabled: 1, end_at: 100 }, '活动已结束'],
])('tells why %j is closed half a second after 100', (activity, reason) => {
  expect(platformActivityReason(status({ activity }).activity, 100_500)).toBe(reason);
});

it('names only the rewards that there are', () => {
  expect(platformRewardLines(0, 20, 1)).toEqual(['积分 +20', '抽奖机会 1 次']);
  expect(platformRewardLines(0, 0, 0)).toEqual(['完成当日签到']);
});

// Sectors are 60 degrees wide. Prize 2 has its middle at 150, so it rests at 210, plus 1800 for
// five turns. Stopping on prize 0 twice in a row adds exactly 1800, and an unknown id gives
// `null`.
it.each([
  [2, 0, 2010],
  [0, 2010, 3930],
  [0, 3930, 5730],
  [6, 0, null],
])('stops a wheel of six on prize %i, from %i', (prizeId, from, stop) => {
  const prizes = ['0', '1', '2', '3', '4', '5'].map((id) => ({ id }));
  expect(platformWheelStop(prizes, prizeId, from)).toBe(stop);
});
