import { OWNER } from '../accounts.ts';
import type { Deed } from '../deeds.ts';

// Not here: a withdrawal, a restock, a redemption and a new activity, whose own tests lose their answers too.
const ofOwner: Omit<Deed, 'as' | 'path'>[] = [
  {
    name: 'taking an activity down',
    view: ['网吧活动'],
    press: ['下架'],
    call: '**/activity/status',
    // The next press is for the next in the list.
    mayRepeat: true,
  },
  { name: 'pausing the lottery', view: ['抽奖管理'], press: ['暂停抽奖'], call: '**/lottery-pause' },
  {
    name: 'submitting a version of the pool',
    view: ['抽奖管理'],
    press: ['提交审核', '确认提交审核'],
    call: '**/prize-submit',
  },
  {
    name: 'unbinding a companion',
    view: ['电竞师管理'],
    press: ['解绑', '确认操作'],
    call: '**/player-unbind',
    mayRepeat: true,
  },
  { name: 'a changed profile', view: ['编辑资料'], press: ['提交资料审核'], call: '**/owner/profile' },
];

export const netbarOwner: Deed[] = ofOwner.map((deed) => ({ ...deed, as: OWNER, path: '/me/netbar' }));
