import { COMPANION } from '../accounts.ts';

export const wallet = [
  // One line a screen.
  '/home/recharge',
  '/home/diamond-detail',
  '/me/coupons',
  '/me/checkin',
  '/me/lottery',
  '/me/invite-rewards',
  { path: '/me/invite-recharge-rewards', as: COMPANION },
  { path: '/me/withdraw', as: COMPANION },
];
