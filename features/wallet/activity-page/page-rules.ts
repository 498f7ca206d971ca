// What the page makes of the controller's state: labels, what is blocked, and the words of a result.
import { platformActivityReason, platformRewardLines } from '../activity/builders';
import type { PlatformActivityMode } from '../activity/constants';
import type { PlatformActivityDialog } from '../activity/controller';
import { platformCouponRewardLines } from '../activity/coupons';
import { type PlatformDrawResult, platformPrizeDescription } from '../activity/prizes';
import { type PlatformActivityData, type PlatformLotteryStatus, platformCheckinRule } from '../activity/records';

/** Why this page's activity is closed; "" while it is open. */
export function closureText(mode: PlatformActivityMode, data: PlatformActivityData, now: number): string {
  // Check-in rewards are worked out from a rule, so without one there is nothing to offer; the
  // lottery does not consult it.
  const lacksRule = mode === 'checkin' && !platformCheckinRule(data.checkin);
  // The activity's own reason goes first. The missing rule is named just when the activity would
  // otherwise count as open.
  return platformActivityReason(data[mode].activity, now) || (lacksRule ? '活动暂未开放' : '');
}

type DrawSituation = {
  lottery: Pick<PlatformLotteryStatus, 'quota' | 'pool_available'>;
  hasPrizes: boolean;
  closure: string;
  isPending: boolean;
  /**
   * Any text here disables the button, whether or not a draw is open.
   */
  pendingError: string;
  busy: boolean;
};

/**
 * The first obstacle found is the one shown, from the broadest to the narrowest. With a closed
 * pool and a quota of 0 the user reads about the pool, since more draws would not help.
 */
function drawObstacle({ lottery, hasPrizes, closure }: DrawSituation): string {
  if (closure) return closure;
  if (!lottery.pool_available || !hasPrizes) return '奖池暂不可用';
  return lottery.quota > 0 ? '' : '抽奖次数不足';
}

/** A draw that is still open can be confirmed whatever has closed or run out since. */
export function drawAction(situation: DrawSituation) {
  const { isPending, pendingError, busy } = situation;
  // An open draw skips all obstacles: with a quota of 0 and an ended activity the button still
  // reads "确认上次结果" and stays enabled, unless `pendingError` is set.
  const obstacle = isPending ? '' : drawObstacle(situation);
  const label = isPending ? '确认上次结果' : obstacle || '抽奖 1 次';
  // `busy` replaces the label but leaves `disabled` alone; the caller passes `busy` to the button
  // itself.
  return { label: busy ? '抽奖处理中' : label, disabled: !!pendingError || !!obstacle };
}

type ResultContent = {
  picture: 'checkinResult' | 'prizeResult' | 'thanksResult' | 'errorResult';
  title: string;
  /**
   * Set for a draw that won something; a check-in, an error and a "thanks" draw leave it out.
   */
  prizeName?: string;
  hasCoupon: boolean;
  lines: string[];
  hints: string[];
};

const COUPON_HINT = '仅本人报名使用；每次报名最多 1 张，团体赛抵扣本人报名费';

/**
 * Without `today` the date cannot be compared, so the draw is worded as if it were today's.
 */
function drawHint({ prize_type, business_date }: PlatformDrawResult, today: string | undefined): string {
  const givesDraws = prize_type === 'extra_quota';
  // The date is tested before the type, because a late confirmation may show an older draw. For
  // one of 2026-03-07 seen a day later, "usable today" would be untrue of extra draws.
  if (today && today !== business_date)
    return `这是 ${business_date} 的抽奖结果${givesDraws ? '，当日次数不结转' : ''}`;
  if (givesDraws) return '获得的次数仅限今日使用';
  return prize_type === 'thanks' ? '祝你下次好运' : '奖励已自动发放';
}

/** `today` is the lottery's business date. */
export function resultContent(dialog: PlatformActivityDialog, today: string | undefined): ResultContent {
  switch (dialog.kind) {
    case 'checkin': {
      const { exp_reward, score_reward, lottery_quota, coupon_rewards, idempotent } = dialog.result;
      const hasCoupon = coupon_rewards.length > 0;
      // `platformRewardLines` answers three zeros with a fallback line, which would read oddly
      // beside a coupon. So 0 + 0 + 0 with a coupon lists the coupon alone, while without one the
      // fallback stays.
      const isOnlyCoupon = hasCoupon && exp_reward + score_reward + lottery_quota === 0;
      const rewards = isOnlyCoupon ? [] : platformRewardLines(exp_reward, score_reward, lottery_quota);
      return {
        picture: 'checkinResult',
        title: idempotent ? '今日已签到' : '签到成功',
        hasCoupon,
        lines: [...rewards, ...platformCouponRewardLines(coupon_rewards)],
        hints: ['奖励已自动到账', ...(hasCoupon ? [COUPON_HINT] : [])],
      };
    }
    case 'draw': {
      const { result } = dialog;
      // A won coupon puts its terms ahead of the hint about the draw.
      const hasCoupon = result.prize_type === 'registration_coupon';
      return {
        ...(result.prize_type === 'thanks'
          ? { picture: 'thanksResult', title: '谢谢参与' }
          : { picture: 'prizeResult', title: '抽奖结果', prizeName: result.title }),
        hasCoupon,
        lines: [platformPrizeDescription(result)],
        hints: [...(hasCoupon ? [COUPON_HINT] : []), drawHint(result, today)],
      };
    }
    case 'error': {
      // `||` rather than `??`, so that an empty title gets the default too.
      const title = dialog.title || '操作未完成';
      return { picture: 'errorResult', title, hasCoupon: false, lines: [dialog.message], hints: [] };
    }
  }
}
