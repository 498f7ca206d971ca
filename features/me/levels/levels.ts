export const USER_LEVEL_MIN = 1;
export const USER_LEVEL_MAX = 100;
export const USER_LEVEL_EXPERIENCE_PAGE_SIZE = 20;

/** All the experience that it takes to reach a level, not the step from the one before; 0 for what is no level. */
export function getUserLevelRequiredExperience(level: unknown): number {
  const whole = Math.floor(Number(level));
  return whole >= USER_LEVEL_MIN && whole <= USER_LEVEL_MAX ? 5 * (whole - 1) * (whole + 8) : 0;
}

/** These only inform: the service awards the experience and keeps the limits. */
export const USER_LEVEL_GROWTH_RULES = [
  {
    key: 'post',
    icon: 'file-document-edit-outline',
    title: '发布帖子',
    description: '审核通过后每篇增加 20 经验，每日最多增加 40 经验。',
  },
  {
    key: 'comment',
    icon: 'comment-text-outline',
    title: '发表评论',
    description: '每条增加 2 经验，每日最多增加 10 经验；同一帖子每天只奖励一次。',
  },
  {
    key: 'identity',
    icon: 'shield-account-outline',
    title: '首次实名认证',
    description: '首次认证通过增加 100 经验，每个账号仅奖励一次。',
  },
  {
    key: 'gift',
    icon: 'gift-outline',
    title: '赠送普通礼物',
    description: '每累计实际支付 10 钻石增加 1 经验，每日最多增加 100 经验。',
  },
  {
    key: 'daily_checkin',
    icon: 'calendar-check-outline',
    title: '每日签到',
    description: '按签到活动配置发放经验，当前每日签到增加 10 经验。',
  },
  {
    key: 'daily_lottery',
    icon: 'ferris-wheel',
    title: '公共转盘',
    description: '抽中经验奖品时，按奖品配置的数量增加经验。',
  },
] as const;

export const USER_LEVEL_NON_GROWTH_TEXT = '背包礼物、充值、贵族开通或续费、装扮购买、靓号购买等行为不增加普通经验。';
export const USER_LEVEL_DAILY_LIMIT_NOTE = '每日上限按北京时间自然日计算；签到和公共转盘的经验数量以当期活动配置为准。';
