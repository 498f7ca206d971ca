/*
 * Puts sound service replies through the readers with small changes, and expects either a
 * normalised value or the exact text of the refusal. The status cases all go through `read`, which
 * changes one or both replies and requires coupons. The prize cases then separate what is merely
 * hidden from what spoils the whole pool, and the last ones cover the change of day and the stored
 * draw.
 */
import { isPlatformCount } from './checks';
import { platformActivityTime } from './coupons';
import { platformPrizeDescription, visiblePlatformPrizes } from './prizes';
import {
  parsePlatformPendingDraw,
  platformBusinessDate,
  platformCheckinRule,
  validatePlatformStatuses,
} from './records';
import {
  TODAY,
  checkinResult,
  checkinStatus,
  coupon,
  couponPayload,
  dayReward,
  lotteryStatus,
  milestone,
  prize,
  rule,
} from './test-replies';

/**
 * The last argument requires coupons, so a missing coupon field is refused here even though a call
 * without it may pass.
 */
const read = (checkin: object, lottery: object = {}) =>
  validatePlatformStatuses(checkinStatus(checkin), lotteryStatus(lottery), true);
/**
 * The change goes into the nested result of today, not into the status around it.
 */
const checkedIn = (change: object) => ({ checked_in: true, today: checkinResult(change) });
const withCoupons = (...coupon_rewards: unknown[]) => checkedIn({ coupon_rewards });

it('takes whole numbers and their texts as counts, and nothing else', () => {
  // `Number` would turn true into 1 and an empty list into 0, so the type has to be checked as
  // well. 2 ** 53 is the first whole number past the safe range.
  const values = [0, ' 3 ', '3.5', '', ' ', true, null, -1, [], 2 ** 53];
  expect(values.filter(isPlatformCount)).toEqual([0, ' 3 ']);
});

// Each row holds the expected text, then changes to the check-in reply, then changes to the
// lottery reply. Some values miss by one step: a streak total of 20 exceeds the 19 cumulative days
// of the sound status, 2 cumulative days fall below streak day 3, and the coupon's end time is one
// second short of its 15 days.
describe.each<[string, object[], object[]]>([
  [
    '活动状态不完整，请重新加载',
    [{ activity: null }, { checked_in: 1 }, { streak_day: 8 }, { cumulative_days: null }],
    [{ business_date: '2026-03-09' }, { prizes: {} }, { quota: '' }],
  ],
  [
    '签到奖励配置不完整，请重新加载',
    [
      { rule: rule({ rewards: [dayReward(), dayReward({ day_no: '3' })] }) },
      { rule: rule({ rewards: [dayReward({ day_no: 8 })] }) },
      { applicable_rule: rule({ rewards: [null] }), applicable_rule_version: 1 },
    ],
    [],
  ],
  [
    '本轮奖励暂不可用，请重新加载',
    [
      { applicable_rule: rule(), applicable_rule_version: 0 },
      { applicable_rule: null, applicable_rule_version: 2 },
      { applicable_rule: rule() },
      { applicable_rule_version: 0 },
    ],
    [],
  ],
  ['奖池状态不完整，请重新加载', [], [{ pool_available: null }]],
  [
    '连续签到抵用券配置不完整，请重新加载',
    [
      { coupon_reward_pending: true },
      { streak_total_days: 20 },
      { coupon_milestones: undefined },
      { published_coupon_milestones: [milestone({ valid_days: '15' })] },
    ],
    [],
  ],
  ['签到结果不完整，请刷新今日状态', [{ checked_in: true }, checkedIn({ cumulative_days: 2 })], []],
  ['今日签到记录不完整，请重新加载', [checkedIn({ business_date: '2026-03-07' })], []],
  [
    '抵用券到账信息不完整，请刷新确认',
    [
      checkedIn({ coupon_rewards: undefined }),
      withCoupons(coupon({ meet_price: '0' })),
      withCoupons(coupon({ end_time: 1_699_999_999 })),
      withCoupons(coupon({ required_streak_days: null })),
      withCoupons(coupon(), coupon({ id: '5' })),
    ],
    [],
  ],
])('%s', (text, checkins, lotteries) => {
  it('refuses statuses with one doubtful field', () => {
    // One change at a time, so that no other spoilt field can be the cause of the text.
    for (const checkin of checkins) expect(() => read(checkin)).toThrow(text);
    for (const lottery of lotteries) expect(() => read({}, lottery)).toThrow(text);
  });
});

it('lets statuses without coupons pass where none are required', () => {
  // The keys are taken out rather than set to undefined, because the validator looks for their
  // presence, and either one alone would bring the milestone check back.
  const { coupon_milestones: _, streak_total_days: __, ...older } = checkinStatus() as Record<string, unknown>;
  const { checkin } = validatePlatformStatuses(
    { ...older, ...checkedIn({ coupon_rewards: undefined }) },
    lotteryStatus(),
  );
  // Callers get empty lists instead of missing fields.
  expect(checkin).toMatchObject({ coupon_milestones: [], today: { coupon_rewards: [] } });
});

// The plain rule gives '10', read as 10. A rule of the round with 7 wins over it, and a round with
// version 0 has no rule, so the plain one must not step in.
it.each([
  [{}, 10],
  [{ applicable_rule: rule({ daily_exp: 7 }), applicable_rule_version: '2' }, 7],
  [{ applicable_rule: null, applicable_rule_version: 0 }, undefined],
])('prefers the rule of the round, even where that is none: %j', (change, dailyExp) => {
  expect(platformCheckinRule(read(change).checkin)?.daily_exp).toBe(dailyExp);
});

// A stock of -1 has no limit, while null counts as 0 and hides the prize. A missing weight becomes
// NaN, which is not above 0. The last row passes with an unknown type because a hidden prize is
// filtered out before its type is read.
it.each([
  [{}, true],
  [{ stock: -1, daily_stock: '3', daily_remaining_stock: -1, available: true }, true],
  [{ stock: null }, false],
  [{ daily_stock: '' }, false],
  [{ daily_remaining_stock: 0 }, false],
  [{ weight: undefined }, false],
  [{ available: false, prize_type: 'unheard of' }, false],
])('shows the prize %j: %s', (change, isShown) => {
  expect(visiblePlatformPrizes([prize(change)])).toHaveLength(isShown ? 1 : 0);
});

// These fail rather than hide. The row with weight 0 is still refused, since the availability flag
// is read before the weight counts. 'constructor' shows that a name inherited by every object is
// no prize type.
it.each([
  [null, '奖品状态不完整，请刷新'],
  [prize({ weight: 0, available: 'false' }), '奖品状态不完整，请刷新'],
  [prize({ daily_remaining_stock: 'abc' }), '奖品状态不完整，请刷新'],
  [prize({ prize_type: 'constructor' }), '奖品类型暂不支持，请刷新'],
  [prize({ payload: '[]' }), '奖品信息不完整，请刷新'],
  [prize({ payload: '{broken' }), '奖品信息不完整，请刷新'],
  [prize({ payload: undefined }), '奖品数量不完整，请刷新'],
  [prize({ prize_type: 'gift' }), '奖品数量不完整，请刷新'],
  [prize({ prize_type: 'registration_coupon' }), '抵用券奖品信息不完整，请刷新'],
])('refuses a pool with the prize %j', (spoilt, text) => {
  // The sound prize beside the spoilt one does not save the pool.
  expect(() => visiblePlatformPrizes([prize(), spoilt])).toThrow(text);
});

/**
 * The payload asks for a threshold of 100, while `coupon()` has 0, so the two agree only when a
 * test changes the coupon too.
 */
const wonCoupon = (...coupon_rewards: object[]) => ({
  prize_type: 'registration_coupon',
  payload: couponPayload({ meet_price: 100 }),
  status: 'delivered',
  coupon_rewards,
});

// 'thanks' is described before its payload is read, so broken text does no harm there. The coupon
// ends at 1,700,000,000 seconds, which is 22:13 UTC and so 06:13 of the next day in Beijing.
it.each([
  [{ prize_type: 'thanks', payload: '{broken' }, '本次未中奖'],
  [{ prize_type: 'score', payload: '{"amount":"5"}' }, '获得 5 积分'],
  [{ prize_type: 'extra_quota', payload: '{"amount":2}' }, '获得 2 次抽奖机会'],
  [{ prize_type: 'gift', payload: '{"quantity":1}' }, '礼物 ×1，已发放至背包'],
  [{ prize_type: 'registration_coupon', payload: couponPayload() }, '赛事报名抵 10 钻石，无门槛，到账后 15 天有效'],
  [
    wonCoupon(coupon({ meet_price: 100 })),
    '报名券 ×1（抵 10 钻石），报名费满100钻石可用，有效至 2023-11-15 06:13（北京时间）',
  ],
])('describes %j', (won, text) => {
  expect(platformPrizeDescription(won)).toBe(text);
});

// In turn: no coupon, one whose threshold is 0 instead of 100, and two coupons where one was won.
it.each([wonCoupon(), wonCoupon(coupon()), wonCoupon(coupon({ meet_price: 100 }), coupon({ id: 6 }))])(
  'refuses a delivered coupon that is not the prize (%#)',
  (won) => expect(() => platformPrizeDescription(won)).toThrow('抵用券到账信息与奖品不一致，请刷新确认'),
);

it('changes the day at midnight in Beijing, and names no time where there is none', () => {
  // 16:00 UTC is 00:00 in Beijing, eight hours ahead, so one millisecond earlier still belongs to
  // 7 March.
  const midnight = Date.parse('2026-03-07T16:00:00Z');
  expect([midnight - 1, midnight].map(platformBusinessDate)).toEqual(['2026-03-07', TODAY]);
  expect([0, 1e15].map(platformActivityTime)).toEqual(['未设置', '未设置']);
});

/**
 * Has no `api_version`, which is allowed; the cases below each add or change one field.
 */
const record = { version: 1, activity_id: 1, user_id: 7, business_date: TODAY, request_id: 'request-1' };

// The text 'null' is a stored value and not a missing record, so it is refused. '1234567' is one
// character short of the shortest request id, and a version given as the text '3' does not count
// as 3.
it.each([
  '',
  'null',
  '{broken',
  ...[{ api_version: '3' }, { activity_id: 2 }, { request_id: '1234567' }, { user_id: 8 }, { business_date: '' }].map(
    (change) => JSON.stringify({ ...record, ...change }),
  ),
])('cannot read the stored draw %s', (text) => {
  expect(() => parsePlatformPendingDraw(text, '7')).toThrow('上次抽奖记录无法读取，请联系客服确认');
});
