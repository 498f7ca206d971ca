import type { Deed } from '../deeds.ts';

export const wallet: Deed[] = [
  { name: 'a recharge', path: '/home/recharge', press: ['支付 ¥6'], call: '**/local-wechat/pay', mayRepeat: true },
  { name: 'a check-in', path: '/me/checkin', press: ['立即签到'], call: '**/PlatformActivity/checkin' },
];
