import { type CouponOffer, couponOffer } from '../won-coupons.ts';

const day = (day_no: number, exp_reward: number, score_reward: number, lottery_quota: number) => ({
  day_no,
  exp_reward,
  score_reward,
  lottery_quota,
});

/** One entry for every day of a round, since every check-in gives a draw. */
export const checkinRule = {
  daily_exp: 10,
  daily_score: 5,
  rewards: [
    day(1, 0, 0, 1),
    day(2, 0, 5, 1),
    day(3, 20, 0, 3),
    day(4, 0, 10, 1),
    day(5, 20, 10, 2),
    day(6, 0, 20, 2),
    day(7, 50, 50, 5),
  ],
  rule_text: '每天签到都有抽奖机会，第 3 天和第 7 天奖励更丰厚。\n抽中的礼物可在聊天或语音房的背包中送出。',
};

export const milestones = [
  { id: 1, required_streak_days: 3, offer: couponOffer('三日连签报名券', 25) },
  { id: 2, required_streak_days: 7, offer: couponOffer('七日全勤报名满减券', 60, 100) },
];

export type Prize = { title: string; description?: string } & (
  | { prize_type: 'exp' | 'score' | 'extra_quota'; payload: { amount: number } }
  | { prize_type: 'gift'; payload: { gift_id: number; quantity: number } }
  | { prize_type: 'registration_coupon'; payload: CouponOffer }
  | { prize_type: 'thanks'; payload: object }
);

/** In the order of the wheel, which is also the order in which they are dealt. */
export const prizes: Prize[] = [
  {
    title: '赛事报名券',
    prize_type: 'registration_coupon',
    payload: couponOffer('幸运报名券', 40, 50),
  },
  { title: '再抽一次', description: '仅限当天使用', prize_type: 'extra_quota', payload: { amount: 1 } },
  { title: '谢谢参与', prize_type: 'thanks', payload: {} },
  { title: '玫瑰', description: '可在聊天或语音房送出', prize_type: 'gift', payload: { gift_id: 1, quantity: 9 } },
  { title: '20 经验', prize_type: 'exp', payload: { amount: 20 } },
  { title: '50 积分', prize_type: 'score', payload: { amount: 50 } },
  { title: '珍珠奶茶', prize_type: 'gift', payload: { gift_id: 15, quantity: 1 } },
  { title: '100 经验', prize_type: 'exp', payload: { amount: 100 } },
];

/** The player is one day short of a milestone; the companion reached one today and has its coupon still to fetch. */
export const earlierCheckins = [
  { nickname: '小满不打野', daysAgo: 1, streak: 2, total: 26 },
  { nickname: '云川', daysAgo: 0, streak: 14, total: 88 },
];
