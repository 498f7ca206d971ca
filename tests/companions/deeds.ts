import type { Deed } from '../deeds.ts';

export const companions: Deed[] = [
  {
    name: 'a follow',
    path: '/home/user-profile?id=10002',
    press: [/^(已)?关注$/],
    call: '**/followUser',
    mayRepeat: true,
  },
];
