export const CHECKIN_CYCLE_DAYS = 7;
export const REGISTRATION_COUPON_VALID_DAYS = 15;

export const PLATFORM_PRIZE_TYPES = Object.freeze({
  exp: '经验',
  score: '积分',
  gift: '礼物',
  extra_quota: '抽奖机会',
  registration_coupon: '赛事报名抵用券',
  thanks: '谢谢参与',
});
export type PlatformPrizeType = keyof typeof PLATFORM_PRIZE_TYPES;

export const PLATFORM_PRIZE_ICONS = Object.freeze({
  exp: 'cube',
  score: 'star-circle',
  gift: 'gift',
  extra_quota: 'ticket-confirmation',
  registration_coupon: 'ticket-percent',
  thanks: 'emoticon-happy',
});

export const PLATFORM_ACTIVITY_ROUTES = Object.freeze({ checkin: '/me/checkin', lottery: '/me/lottery' });
export type PlatformActivityMode = keyof typeof PLATFORM_ACTIVITY_ROUTES;

export const PLATFORM_ACTIVITY_COLORS = Object.freeze({
  background: '#FAF7FF',
  surface: '#FFFFFF',
  text: '#28164F',
  muted: '#9586B1',
  purple: '#7F3BDF',
  purpleLight: '#A875FF',
  lavender: '#F3EBFF',
  border: '#E7D8FF',
  gold: '#FFBF35',
  goldLight: '#FFF2CC',
  goldText: '#8D540C',
  danger: '#B44766',
});

export const PLATFORM_ACTIVITY_LAYOUT = Object.freeze({
  maxWidth: 600,
  inset: 20,
  wheelSize: 344,
  animationMs: 3000,
  /** How often an open page looks whether the day has changed. */
  refreshMs: 30_000,
});
