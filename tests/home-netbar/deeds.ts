import type { Page } from '@playwright/test';

import { COMPANION, OWNER } from '../accounts.ts';
import type { Deed } from '../deeds.ts';
import { press, segment } from '../page.ts';
import { VENUE } from './home.ts';

const seeCompanions = (page: Page) => segment(page, '电竞师').click();

export const homeNetbar: Deed[] = [
  { name: 'a check-in', path: VENUE, press: ['立即签到'], call: '**/netbar/checkin' },
  { name: 'a draw', path: VENUE, press: [/^立即抽奖/, '确认抽奖'], call: '**/lottery/draw' },
  {
    name: 'applying to a café',
    as: COMPANION,
    path: '/netbar/A1002',
    view: seeCompanions,
    press: ['申请绑定', '确认申请'],
    call: '**/player/apply',
  },
  {
    name: 'leaving a café',
    as: COMPANION,
    path: VENUE,
    async view(page, { bindings, people, venues }) {
      const me = people.byMobile(COMPANION)!;
      if (!bindings.of(me)) bindings.apply(me, venues.find(7)).status = 'bound';
      await seeCompanions(page);
    },
    press: ['解除绑定', '确认解除'],
    call: '**/player/leave',
  },
  {
    name: 'letting a companion in',
    as: OWNER,
    path: '/me/netbar',
    async view(page) {
      await press(page, '电竞师管理');
      await segment(page, '申请加入').click();
    },
    press: ['同意', '确认操作'],
    call: '**/player-review',
    // The next press is for the next in the list.
    mayRepeat: true,
  },
];
