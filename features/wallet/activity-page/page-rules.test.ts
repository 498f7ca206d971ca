/*
 * Pins down the rules that turn activity state into what the page says: why an activity is closed,
 * what the draw button shows, and the words of a result dialog. The closure test goes through the
 * real status validation, while the button and dialog tests hand-build the fields the rules read.
 * Dates are fixed by `NOON` and `TODAY`, so nothing depends on the clock.
 */
import type { PlatformActivityDialog } from '../activity/controller';
import { validatePlatformStatuses } from '../activity/records';
import { NOON, TODAY, checkinStatus, lotteryStatus } from '../activity/test-replies';
import { closureText, drawAction, resultContent } from './page-rules';

// The same data is asked about in both modes, which shows that a missing rule counts for the
// check-in alone.
test('a round without a rule closes the check-in, and leaves the wheel open', () => {
  const checkin = checkinStatus({ applicable_rule: null, applicable_rule_version: 0 });
  const data = { ...validatePlatformStatuses(checkin, lotteryStatus()), prizes: [] };
  expect([closureText('checkin', data, NOON), closureText('lottery', data, NOON)]).toEqual(['活动暂未开放', '']);
});

describe('the draw button', () => {
  // A situation in which a draw is allowed. Each row below spreads its change over this, so a row
  // names just what differs.
  const open = {
    lottery: { quota: 2, pool_available: true },
    hasPrizes: true,
    closure: '',
    isPending: false,
    pendingError: '',
    busy: false,
  };
  const usedUp = { lottery: { quota: 0, pool_available: true } };
  // Everything fails at once here, which proves the order: the closure text wins over the empty
  // pool and the used-up quota.
  const allGone = { lottery: { quota: 0, pool_available: false }, hasPrizes: false, closure: '活动已结束' };

  // A running draw expects `disabled` to be false, because `busy` changes the label and is handed
  // to the button separately.
  test.each([
    ['draws left', {}, '抽奖 1 次', false],
    ['none left', usedUp, '抽奖次数不足', true],
    ['no prizes', { ...usedUp, hasPrizes: false }, '奖池暂不可用', true],
    ['a closed pool', { lottery: { quota: 2, pool_available: false } }, '奖池暂不可用', true],
    ['an ended activity', allGone, '活动已结束', true],
    ['an open draw in an ended activity', { ...allGone, isPending: true }, '确认上次结果', false],
    ['an open draw that could not be acknowledged', { isPending: true, pendingError: '失败' }, '确认上次结果', true],
    ['an unreadable record', { pendingError: '失败' }, '抽奖 1 次', true],
    ['a running draw', { isPending: true, busy: true }, '抽奖处理中', false],
  ])('with %s', (_, change, label, disabled) => {
    expect(drawAction({ ...open, ...change })).toEqual({ label, disabled });
  });
});

describe('a result', () => {
  test.each([
    ['exp', TODAY, '奖励已自动发放'],
    ['thanks', TODAY, '祝你下次好运'],
    ['extra_quota', TODAY, '获得的次数仅限今日使用'],
    ['thanks', '2026-03-07', '这是 2026-03-07 的抽奖结果'],
    ['extra_quota', '2026-03-07', '这是 2026-03-07 的抽奖结果，当日次数不结转'],
  ])('of type %s drawn on %s says "%s"', (prize_type, business_date, hint) => {
    // Holds just the fields that the hints depend on, hence the cast below.
    const dialog = { kind: 'draw', result: { prize_type, business_date, payload: '{"amount":1}' } };
    expect(resultContent(dialog as PlatformActivityDialog, TODAY).hints).toEqual([hint]);
  });

  const coupon = { title: '报名券', discount_diamonds: 5, meet_price: 0, end_time: 1_800_000_000 };
  // Matches a part of the line, so the wording of the coupon's terms can change without breaking
  // these rows.
  const couponLine = expect.stringContaining('报名券 ×1');

  test.each([
    ['nothing', 0, [], ['完成当日签到']],
    ['only a coupon', 0, [coupon], [couponLine]],
    ['experience and a coupon', 10, [coupon], ['经验 +10', couponLine]],
  ])('of a check-in that gave %s lists just that', (_, exp_reward, coupon_rewards, lines) => {
    // With no rewards at all the fallback line is expected, but a coupon on its own must suppress
    // it.
    const dialog = { kind: 'checkin', result: { exp_reward, score_reward: 0, lottery_quota: 0, coupon_rewards } };
    expect(resultContent(dialog as PlatformActivityDialog, TODAY).lines).toEqual(lines);
  });
});
