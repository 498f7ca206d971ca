import type { Deed } from '../deeds.ts';
import { press } from '../page.ts';
import { openInPlace } from '../support.ts';

export const companions: Deed[] = [
  {
    name: 'a follow',
    path: '/home/user-profile?id=10002',
    press: [/^(已)?关注$/],
    call: '**/followUser',
    mayRepeat: true,
  },
  {
    name: 'blocking somebody',
    // The profile closes over the list that tells.
    path: '/me/blacklist',
    press: async (page) => {
      await openInPlace(page, '/home/user-profile?id=10002');
      await press(page, '拉黑用户', '确定拉黑');
    },
    call: '**/blacklist/add',
  },
];
