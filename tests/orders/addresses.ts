import { COMPANION } from '../accounts.ts';

export const orders = [
  '/home/order?id=10002&gameId=101',
  '/home/photos?gameId=101',
  '/home/settlement?gameId=101',
  '/home/settlement?gameId=109',
  '/home/my-order',
  { path: '/home/my-order?type=2', as: COMPANION },
  '/home/order-review?id=880004',
  { path: '/home/peipei-center', as: COMPANION },
  '/home/guild',
  '/home/guild-center',
  { path: '/home/guild-center', as: COMPANION },
  { path: '/home/guild-members?id=7001&type=2', as: COMPANION },
  '/me/game-certification',
  '/me/game-certification/apply?gameId=1',
  '/me/game-certification/apply?gameId=2&title=英雄联盟',
];
