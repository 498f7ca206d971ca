import type { Deed } from '../deeds.ts';

export const orders: Deed[] = [
  { name: 'joining a guild', path: '/home/guild', press: ['申请加入公会', '确定'], call: '**/regteam' },
];
